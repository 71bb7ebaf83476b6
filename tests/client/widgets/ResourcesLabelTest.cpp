/*
 * Shows a cost in a resources label and reads back which amounts are dark red, first without a
 * known stock, then with one, then with the colour forced to black. The same label is kept
 * throughout, so each step also checks that the change reaches amounts already shown.
 */
#include "client/ui/ThemeFixture.h"
#include "models/town/ResourcesVo.h"
#include "ui/text/GlowTextFieldTextRenderer.h"
#include "ui/text/TextFormatPool.h"
#include "widgets/resources/ResourceItem.h"
#include "widgets/resources/ResourcesLabel.h"

namespace korvadia {
namespace {

TEST_F(ThemeFixture, ACostIsRedWhenThePlayerLacksIt) {
    auto* const label = stage.add<ResourcesLabel>(ResourcesLabel::RESOURCES_STANDARD);
    label->resize(ResourcesLabel::DEFAULT_WIDTH, ResourcesLabel::DEFAULT_HEIGHT);
    auto cost = make<ResourcesVo>(100, 101, 0);
    cost->population = 3;
    label->set_resources(cost);

    // The colours of the amounts in their order: R is red, - is black.
    const auto colors = [&] {
        // The frame lets the label apply what was set last; without it the old colours would be
        // read.
        frame();
        auto& items = dynamic_cast<Container&>(*label->childAt(1));
        std::string colors;
        for (int i = 0; i < items.numChildren(); ++i)
            colors += dynamic_cast<ResourceItem&>(*items.childAt(i)).get_textFormat()->color == TextFormatPool::DARK_RED
                          ? 'R'
                          : '-';
        return colors;
    };
    // The third amount costs 0 and is not red even without a stock.
    EXPECT_EQ(colors(), "RR-R") << "nothing is known of what there is";
    auto stock = make<ResourcesVo>(100, 100, 0);
    stock->population = 5;
    label->set_availableResources(stock);
    // A cost equal to the stock is met: 100 of 100 is black, 101 of 100 is red, and 3 of 5 is
    // black.
    EXPECT_EQ(colors(), "-R--");
    label->set_isTextColorAlwaysBlack(true);
    EXPECT_EQ(colors(), "----");
}

}  // namespace
}  // namespace korvadia
