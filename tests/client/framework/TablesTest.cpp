/*
 * Checks the measuring and placing done by grids, rows, ribbons, lists, marked-up text, form
 * fields and a progress bar. The fixture enters the game and shows an empty group; most tests add
 * a view to it, have it laid out with validate() or rest(), and compare the result with sums
 * worked out from the sizes put in. Several change a setting afterwards, to see that a later value
 * holds and that nothing of the former layout remains.
 */
#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/bars/ProgressBarWithDualBar.h"
#include "ui/buttons/LinkButton.h"
#include "ui/forms/FormStageText.h"
#include "ui/frames/Scale3TiledImageContainer.h"
#include "ui/layouts/DistributedGapHorizontalLayout.h"
#include "ui/layouts/FlexibleGrid.h"
#include "ui/layouts/ListTextfield.h"
#include "ui/richtext/BBIconsTextFieldTextRenderer.h"

namespace korvadia {

namespace {

using testing::ElementsAre;
using Marks = BBCodeTransformHelper;

class TablesTest : public GameTest {
protected:
    TablesTest() {
        enter();
        paper = show<LayoutGroup>();
    }
    template <class View>
    static std::vector<View*> childrenOf(Container& parent) {
        // Looks at direct children only and keeps their order, on which the indices in the tests
        // rely. A subclass of View matches too.
        std::vector<View*> found;
        for (int i = 0; i < parent.numChildren(); ++i)
            if (auto* const child = dynamic_cast<View*>(parent.childAt(i))) found.push_back(child);
        return found;
    }

    LayoutGroup* paper;
};

TEST_F(TablesTest, AGridLinesItsCellsUpAndTheLastSettingHolds) {
    auto* const grid = paper->add<FlexibleGrid>(2, 2);
    // Rows come first here, while setElementAt() takes the column first, hence widths[y][x] with
    // x, y.
    const double widths[2][2]{{40, 60}, {70.5, 10}};
    for (int y : {0, 1})
        for (int x : {0, 1}) grid->setElementAt(make<Quad>(widths[y][x], 20), x, y);
    grid->validate();
    // Justified columns take their widest cell: 70.5 counts as 70 and the second column has 60,
    // which makes 130.
    EXPECT_EQ(grid->getCellAt(1, 0)->get_x(), 70);
    EXPECT_EQ(grid->localBounds(), Rect(0, 0, 130, 40));
    grid->set_justifiedHorizontal(false);
    grid->validate();
    // Without justifying, each row packs its own cells, so the second starts after the 40 of its
    // row. The wider row sets the width: 40 + 60 = 100, against 80.5.
    EXPECT_EQ(grid->getCellAt(1, 0)->get_x(), 40);
    EXPECT_EQ(grid->get_width(), 100);

    // The global width is set after the column's minimum of 500 and overrides it. Two cells of 100
    // less the right padding of 5 put the aligned element's edge at 195.
    grid->atColumn(1).set_minCellWidth(500);
    grid->global().set_cellWidth(100).setPadding(PADDING_RIGHT, 5).set_stringCropMinLettersToKeep(3);
    grid->validate();
    grid->at(1, 1).set_alignment(ALIGN_BOTTOM_RIGHT);
    grid->validate();
    EXPECT_EQ(grid->getElementAt(1, 1)->boundsIn(grid).right(), 195);

    // The Ref keeps the object alive after the grid lets go of it, so that it can still be asked
    // whether it was disposed.
    const Ref<DisplayObject> replaced = grid->getElementAt(0, 0);
    grid->setElementAt(nullptr, 0, 0);
    EXPECT_TRUE(replaced->isDisposed());
    EXPECT_THAT([&] { grid->at(2, 0); }, testing::ThrowsMessage<FlexibleGridError>(testing::EndsWith("bounds: 2,0")));
    EXPECT_THROW(grid->reset(-1, 1), FlexibleGridError);
    grid->reset(3, 1);
    // A reset grid has no width limit, which is written as -1, but the global cropping minimum of
    // 3 outlives the reset.
    EXPECT_EQ(grid->getCellAt(2, 0)->get_style().maxCellWidth, -1);
    EXPECT_EQ(grid->getCellAt(2, 0)->get_style().stringCropMinLettersToKeep, 3);
}

TEST_F(TablesTest, ACellCropsItsTextAndShowsItWholeWhenThereIsRoom) {
    auto* const grid = paper->add<FlexibleGrid>(1, 1, true, true, false);
    const auto name = make<Label>("Leonidas of Sparta");
    grid->setElementAt(name, 0, 0);
    // A second element for the same cell neither drives out the first nor widens the cell: the
    // final width follows "Ajax", although "Xerxes" is longer.
    grid->setElementAt(make<Label>("Xerxes"), 0, 0);
    // The padding counts within the limit, so 120 - 20 = 100 is left for the text.
    grid->global().set_maxCellWidth(120).setPadding(PADDING_LEFT, 20);
    rest();
    EXPECT_THAT(name->get_text(), testing::EndsWith("..."));
    EXPECT_LE(name->get_width(), 100);
    // Lifting the limit must bring back the whole name, so cropping may not lose the original
    // text.
    grid->global().set_maxCellWidth(-1);
    see("Leonidas of Sparta");
    name->set_text("Ajax");
    rest();
    EXPECT_EQ(grid->get_width(), 20 + name->get_width());
}

TEST_F(TablesTest, GapsAreEqualFromEdgeToEdge) {
    // The last view ends at the group's edge: 300 - 50 = 250. Three views of 120 need 360, so they
    // overlap by 30 each and the last starts at 180. A single one stays at 0.
    for (const auto& [count, width, last] : {std::tuple{4, 50, 250.0}, {3, 120, 180.0}, {1, 50, 0.0}}) {
        LayoutGroup* const group = paper->add<LayoutGroup>(make<DistributedGapHorizontalLayout>());
        group->set_width(300);
        for (int i = 0; i < count; ++i) group->add<Quad>(width, 10 + i);
        group->validate();
        EXPECT_DOUBLE_EQ(group->childAt(count - 1)->get_x(), last);
        // The heights grow from 10 by one per view, so the tallest has 9 + count.
        EXPECT_EQ(group->get_height(), 9 + count);
    }
}

TEST_F(TablesTest, ARibbonHasWholeTilesAndNoGap) {
    auto* const ribbon = paper->add<Scale3TiledImageContainer>();
    const double tile = make<AssetLoadedImage>("banderole_tiled_image")->get_width();
    ribbon->set_width(407);
    ribbon->validate();
    // The width is rounded down to what whole tiles can fill, so less than one tile of the 407 may
    // be missing.
    EXPECT_THAT(ribbon->get_width(), testing::AllOf(testing::Le(407), testing::Gt(407 - tile)));
    EXPECT_EQ(std::fmod(ribbon->childAt(1)->get_width(), tile), 0);
    EXPECT_EQ(ribbon->childAt(1)->get_rightEdgePosition(), ribbon->childAt(2)->get_x());
    EXPECT_EQ(ribbon->childAt(2)->get_rightEdgePosition(), ribbon->get_width());
}

TEST_F(TablesTest, BulletsIndentTheirText) {
    const auto list = make<ListTextfield>();
    list->addTextBlock("Militia", 10);
    list->addListItem("The mines yield half as much as on other days");
    list->set_width(250);
    paper->addChild(list);
    rest();
    // The order is the text block, the item's text, then its bullet, which is why the item's x
    // depends on texts[2].
    const auto texts = childrenOf<TextRenderer>(*list);
    EXPECT_EQ(texts[1]->get_y(), texts[0]->get_height() + 10);
    EXPECT_EQ(texts[1]->get_x(), texts[2]->get_width() + 5);
    // Proves that the item wraps at 250, so that the height below is that of several lines.
    EXPECT_GT(texts[1]->get_textField().get_lineCount(), 1);
    EXPECT_EQ(list->get_height(), texts[1]->get_bottomEdgePosition() + 2 - 5);
}

TEST_F(TablesTest, IconsButtonsAndPanelsLieInTheRoomOfTheirMarks) {
    // The maker for this mark is entered before the text is made, so that it is known when the
    // block is read. From "12,Ajax,more" it takes the score 12 and the player Ajax and leaves the
    // third part unused.
    BBIconsTextFieldTextRenderer::enterPanel(Marks::KORVADIA_SCORE_IDENTIFIER, [](const BBBlockVo& block) {
        return Ref<DisplayObject>(make<Label>(block.get_playerName() + " has " + block.get_score()));
    });
    const Markup town = Marks::icon(Marks::CITY_ICON_IDENTIFIER);
    auto* const text = paper->add<BBIconsTextFieldTextRenderer>(
        "😀 " + town + "Sparta and " + town + "Argos\n" +
            Marks::block(Marks::REPORT_LINK_BUTTON_IDENTIFIER, "a&b", 70) + "\n" +
            Marks::block(Marks::KORVADIA_SCORE_IDENTIFIER, "12,Ajax,more", 50) + "\n" +
            Marks::block(Marks::CONQUEST_LINK_BUTTON_IDENTIFIER, "", 70) + "\n" +
            Marks::CONQUEST_LINK_BUTTON_IDENTIFIER + Markup::written("<a href=\"x\">no end</a>"),
        "MULTILINE");
    text->set_width(500);
    text->set_linkButtonStyles("report_link_button_style LEFT_ALIGNED");
    std::vector<std::string> links;
    // The listener hears the link exactly as the block held it, with its "&" intact.
    text->on(TextFieldTextRendererLinkClickHelper::LINK, this, [&](const std::string& url) { links.push_back(url); });
    tap("Show report");
    see("Ajax has 12");
    EXPECT_THAT(links, ElementsAre("a&b"));

    const auto icons = childrenOf<AssetLoadedImage>(*text);
    ASSERT_EQ(icons.size(), 2u);
    EXPECT_NEAR(icons[0]->boundsIn(text).right(), text->get_textField().get_characterBox(5)->x,
                1);  // the gap before the "S"
    const auto buttons = childrenOf<LinkButton>(*text);
    // The report alone becomes a button; neither the conquest block without a link nor the bare
    // identifier after it does.
    ASSERT_EQ(buttons.size(), 1u);
    EXPECT_TRUE(buttons[0]->hasStyle(LinkButton::RIGHT_ALIGNED));
    EXPECT_NEAR(buttons[0]->get_height(), 70, 3);
    EXPECT_EQ(childrenOf<Label>(*text).at(0)->get_width(), 420);

    text->set_markup(town + "Thebes");
    rest();
    // Compares pointers: the first icon is used again for the new text, while the second one, the
    // button and the panel are gone.
    EXPECT_THAT(childrenOf<AssetLoadedImage>(*text), ElementsAre(icons[0]));
    EXPECT_THAT(childrenOf<Control>(*text), testing::IsEmpty());
}

TEST_F(TablesTest, AFieldKeepsWhatWasSetBeforeItsLook) {
    const auto field = make<FormStageText>();
    // These values are set before the field joins the stage, and must survive when its look is
    // applied there.
    field->setBackgroundColor(0x00ff00);
    field->set_border("");
    field->set_iconTextureName("message_player");
    field->set_numberOfLines(4);
    field->set_width(400);
    paper->addChild(field);
    auto* const plain = paper->add<FormStageText>();
    plain->set_y(500);
    rest();
    EXPECT_EQ(stage().pixelAt(300, 60), 0x00ff00u);
    EXPECT_EQ(field->get_height() - 30, 4 * (plain->get_height() - 30));
    EXPECT_EQ(field->get_padding().left, 30 + childrenOf<AssetLoadedImage>(*field).at(0)->get_width());
}

}  // namespace

// The second value is set while the maximum is still the initial one; it must be kept as given,
// not cut down to that maximum for good.
TEST_F(TablesTest, ASecondValueMayComeBeforeItsMaximum) {
    const auto bar = make<ProgressBarWithDualBar>();
    bar->set_altValue(80);
    bar->set_maximum(100);
    EXPECT_EQ(bar->get_altValue(), 80);
}

}  // namespace korvadia
