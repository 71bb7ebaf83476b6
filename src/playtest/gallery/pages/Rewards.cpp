/*
 * Lets a reward fly from a button to the resource bar at the top. A click aligns the animation
 * layer with the stage, refreshes the targets in the header and starts the tween. When the layer
 * reports resources, the handler changes the stock that the header also uses.
 */
#include "playtest/gallery/GalleryPage.h"
#include "widgets/resources/ResourceHeaderBar.h"
#include "widgets/rewards/AnimationLayer.h"

namespace korvadia {

void showRewards(GalleryPage& page) {
    using Type = RewardTweenFactory;
    const auto stock = make<ResourcesVo>(1240, 980, 2015);
    stock->population = 37;
    auto* header =
        page.part("", column({.padding = {0, -scaled(20)}, .across = Align::stretch}))->add<ResourceHeaderBar>();
    header->set_resources({stock, 30000, "", "", 50});

    const auto layer = make<AnimationLayer>();
    page.addRawChild(layer);
    // Adds 500 wood whichever reward caused the event, so 1240 becomes 1740; the header is then
    // told to take in the new stock.
    layer->on(AnimationLayer::ADD_RESOURCES, header, [=] {
        stock->addWood(500);
        header->set_doUpdateResources(true);
    });

    auto* buttons =
        page.part("Let them fly",
                  tiles({.gap = scaled(12), .padding = {scaled(200), 0, 0, 0}, .columns = 2, .align = Align::center}));
    const struct {
        const char *label, *type, *picture = "";
    } rewards[]{{"Wood", Type::REWARD_RESOURCE_TWEEN_WOOD},
                {"Gold", Type::REWARD_TWEEN_GOLD},
                {"Favor", Type::REWARD_TWEEN_FAVOR},
                {"Units", Type::REWARD_TWEEN_UNITS, "hoplite"},
                {"Power", Type::REWARD_TWEEN_POWER, "unit_training_boost"},
                {"War", Type::REWARD_TWEEN_COINS_OF_WAR},
                {"Wisdom", Type::REWARD_TWEEN_COINS_OF_WISDOM},
                {"Culture", Type::REWARD_TWEEN_CULTURE}};
    for (const auto& reward : rewards) {
        auto* button = buttons->add<KorvaButton>(reward.label, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::MEDIUM_WIDTH));
        // `reward` is captured by value because the array is gone once this function returns.
        button->on(TRIGGERED, button, [&page, layer = layer.get(), header, button, reward] {
            // Finds the stage's origin in page coordinates and puts the layer there, so stage
            // positions fit inside it. If the page has scrolled up by 300, the layer moves down by
            // 300. This is done on each click because the page may have moved since the last one.
            const Point origin = page.toLocal({});
            layer->place(origin.x, origin.y);
            header->setHeaderTargetPositions();
            layer->playTween(Type::getTweenData({{reward.type, button->toStage({}), reward.picture}}),
                             RewardStarter::QUEST);
        });
    }
}

}  // namespace korvadia
