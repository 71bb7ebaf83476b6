/*
 * Shows what things cost, in three forms: labels, rows and the header bar with the player's
 * resources. All amounts come from one helper, so the widgets can be compared by the same figures.
 * The labels and the research row also get the resources at hand, which leaves some costs covered
 * and others not.
 */
#include "playtest/gallery/GalleryPage.h"
#include "widgets/resources/ResourceHeaderBar.h"
#include "widgets/resources/ResourcesWithAvailabilityHighlightUi.h"
#include "widgets/resources/ResourcesWithTextLabel.h"
#include "widgets/resources/ResourcesWithTimeLabel.h"

namespace korvadia {

namespace {

// Wood, stone and iron are chosen one by one. The last argument fills seven amounts: the
// constructor's fourth, then population, favor, research points, culture points and both kinds of
// coins.
Ref<ResourcesVo> someAmounts(int wood, int stone, int iron, int others) {
    auto amounts = make<ResourcesVo>(wood, stone, iron, others);
    amounts->population = amounts->favor = amounts->researchPoints = amounts->culturePoints = others;
    amounts->coinsOfWar = amounts->coinsOfWisdom = others;
    return amounts;
}

// Returns the label as its own type, so the caller can go on with setters that only this kind has,
// such as set_timeText.
template <class CostLabel>
CostLabel* addCostLabel(LayoutGroup& part, const char* style) {
    auto* label = part.add<CostLabel>(style);
    label->resize(scaled(ResourcesLabel::DEFAULT_WIDTH), scaled(ResourcesLabel::DEFAULT_HEIGHT));
    // Against the 900 available below, 640 wood is covered and 48500 stone is not. Iron costs 0,
    // and the other amounts need 12 of 50.
    label->set_resources(someAmounts(640, 48500, 0, 12));
    label->set_availableResources(someAmounts(900, 900, 900, 50));
    return label;
}

}  // namespace

void showCosts(GalleryPage& page) {
    auto* labels = page.part("Labels", column({.gap = scaled(26), .across = Align::center}));
    addCostLabel<ResourcesWithTimeLabel>(*labels, ResourcesLabel::RESOURCES_STANDARD)->set_timeText("1d 01h 02m 05s");
    auto* worded = addCostLabel<ResourcesWithTextLabel>(*labels, ResourcesLabel::RESOURCES_WITH_FAVOR);
    worded->set_labelText("Ausbaustufe: ");
    worded->set_valueText("12");
    // Matters for iron, the one amount that is 0 in the sample costs.
    addCostLabel<ResourcesLabel>(*labels, ResourcesLabel::RESOURCES_WITH_FAVOR_BIG)
        ->set_isDisplayingEmptyResources(false);

    auto* rows = page.darkPart("Rows");
    auto* research = rows->add<ResourcesWithAvailabilityHighlightUi>("research-resources");
    // The row and its label strings are made for the same style name; change both together.
    research->set_labelStrings(someAmounts(640, 48500, 0, 12)->getResourceLabels("research-resources"));
    research->set_availableResources(someAmounts(900, 900, 900, 50));
    research->set_time("01h 02m 05s");
    research->set_height(scaled(116));
    for (const char* style : {"default-resources", "favor-resources", "culture-resources", "quest-reward-resources",
                              "default-simple-resources-icons-left", "default-simple-resources-icons-left-with-gold",
                              "coins-of-war-resources", "coins-of-wisdom-resources", "gold-only-resources"}) {
        auto* amounts = rows->add<ResourcesUi>(style, false, false);
        amounts->set_labelStrings(someAmounts(12000, 8500, 0, 35)->getResourceLabels(style));
        // Comparing with a string_view compares the characters, where two plain pointers would
        // compare addresses. Only the favor row turns zero values off, and iron is 0 in these
        // amounts.
        amounts->set_showZeroValues(style != std::string_view("favor-resources"));
        amounts->set_verticalCenterIconContainer(true);
        amounts->set_height(scaled(40));
    }

    // The header is as wide as the screen, as in the game, so it reaches over the page's margins.
    auto* headers =
        page.part("Header", column({.gap = scaled(10), .padding = {0, -scaled(20)}, .across = Align::stretch}));
    // Here wood, stone and iron all stay below the 4000 that follows them. In the next header wood
    // is 9999 and lies above it, and the amounts filled by the last argument are 0.
    headers->add<ResourceHeaderBar>()->set_resources({someAmounts(1240, 980, 2015, 37), 4000, "wood", "iron", 50});
    headers->add<ResourceHeaderBar>()->set_resources({someAmounts(9999, 3000, 5, 0), 4000, "stone", "", 0});
}

}  // namespace korvadia
