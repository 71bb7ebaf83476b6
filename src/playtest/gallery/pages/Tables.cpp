/*
 * Shows layouts for tabular and formatted text: a grid with settings for single columns, a row
 * with equal gaps, a text with bullets, and rich text with icons and blocks. The rich text is put
 * together as markup first and handed to its renderer in one piece.
 */
#include "foundation/texts/StringHelper.h"
#include "playtest/gallery/GalleryPage.h"
#include "ui/layouts/DistributedGapHorizontalLayout.h"
#include "ui/layouts/FlexibleGrid.h"
#include "ui/layouts/ListTextfield.h"
#include "ui/richtext/BBIconsTextFieldTextRenderer.h"

namespace korvadia {

namespace {

void addProduction(LayoutGroup& part) {
    auto* const grid = part.add<FlexibleGrid>(3, 3);
    const std::string cells[3][3]{
        {"Level", "An hour's yield, with all bonuses", "Workers"}, {"12", "182", "41"}, {"13", "1,204", "46"}};
    // The array is read by row and then column, while the grid takes x before y. Row 0 holds the
    // headings and is the only bold one.
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) grid->setElementAt(make<Label>(cells[y][x], y ? "" : "BOLD"), x, y);
    // The global width holds for columns without their own. Column 1 is widened for its long
    // heading and column 2 changes its alignment alone, so the widths are 140, 260 and 140.
    grid->global().set_cellWidth(scaled(140)).setPadding(PADDING_BOTTOM, scaled(6));
    grid->atColumn(1).set_cellWidth(scaled(260)).set_alignment(ALIGN_MIDDLE_CENTER);
    grid->atColumn(2).set_alignment(ALIGN_MIDDLE_RIGHT);
}

Markup richText() {
    using Marks = BBCodeTransformHelper;
    // Puts an icon mark in front of a bold brown name, so all names in the text look alike.
    const auto link = [](Marks::Identifier icon, const std::string& name) {
        return Marks::icon(icon) + StringHelper::toFontColorBrown(StringHelper::toBold(name));
    };
    // The sum has to begin with a link: two plain literals cannot be joined with a plus sign. The
    // line breaks near the end put each block on a line of its own.
    return link(Marks::PLAYER_ICON_IDENTIFIER, "Leonidas") + " of " + link(Marks::ALLIANCE_ICON_IDENTIFIER, "The 300") +
           ", once of " + link(Marks::INVALID_ALLIANCE_ICON_IDENTIFIER, "Old League") + ", has sailed from " +
           link(Marks::CITY_ICON_IDENTIFIER, "Sparta") + " to " + link(Marks::ISLAND_ICON_IDENTIFIER, "Delos") +
           " and holds " + link(Marks::TEMPLE_ICON_IDENTIFIER, "Apollo's temple") + ".\n" +
           Marks::block(Marks::REPORT_LINK_BUTTON_IDENTIFIER, "report", scaled(64)) + "\n" +
           Marks::block(Marks::CONQUEST_LINK_BUTTON_IDENTIFIER, "conquest", scaled(64));
}

}  // namespace

void showTables(GalleryPage& page) {
    addProduction(*page.part("A grid"));

    auto* const spread = page.part("Equal gaps", make<DistributedGapHorizontalLayout>());
    for (const char* unit : {"sword", "slinger", "archer", "hoplite"})
        spread->add<AssetLoadedImage>(unit)->resize(scaled(64), scaled(64));

    auto* const militia = page.darkPart("A text with bullets")->add<ListTextfield>();
    militia->addTextBlock(
        StringHelper::toBold("The militia") + " defends its town for three hours. Until it has gone home:", 8);
    militia->addListItem("the mines yield half");
    // Long enough to wrap, which shows where the second line of an item starts.
    militia->addListItem("no farm village sends goods, however good its mood may be on that day");

    page.part("Rich text")->add<BBIconsTextFieldTextRenderer>(richText(), "MULTILINE");
}

}  // namespace korvadia
