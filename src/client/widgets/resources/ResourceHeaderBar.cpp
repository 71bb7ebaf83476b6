/*
 * Shows the active stocks, the population and the gold in one bar, and tells the reward animations
 * where to fly. New data are stored at once but reach the labels only in draw, and updates can be
 * held back by set_doUpdateResources. Each draw ends by publishing the stage positions of the
 * icons, after the layout has settled them.
 */
#include "widgets/resources/ResourceHeaderBar.h"

#include "stage/Gpu.h"
#include "ui/text/TextFormatPool.h"
#include "widgets/resources/AnimatedResource.h"
#include "widgets/rewards/RewardTweenFactory.h"

namespace korvadia {

ResourceHeaderBar::ResourceHeaderBar() : LayoutGroup(make<AnchorLayout>()) {
    auto* amounts = add<LayoutGroup>(row({.isDistributed = true}));
    // The order of Resource::ALL fixes the indices that setHeaderTargetPositions relies on.
    for (const auto type : Resource::ALL) _stocks.push_back(amounts->add<AnimatedResource>(std::string(type)));
    _population = amounts->add<ResourceItem>(ResourceItem::HEADER_STYLE + std::string(" population"));
    _gold = add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_HEADER_GOLD_BUTTON);
    _gold->set_minWidth(scaled(140));
    _gold->set_customTriggered(GOLD_BUTTON_TRIGGERED);

    _gold->anchor().top(scaled(2)).right(scaled(19)).bottom(scaled(16));
    // The amounts end where the gold button begins and are centred on its height, so the button is
    // anchored to the bar itself.
    amounts->anchor().left(scaled(14)).right(0, _gold).centerY(0, _gold);
    // kept as one picture, as a software renderer would spend a fifth of the map's frame on the many small parts
    if (Gpu::present().isSoftware()) flatten();
}

void ResourceHeaderBar::set_resources(ResourceHeaderBarVO data) {
    // Kept even while updates are off, so that switching them on shows the latest data.
    _data = std::move(data);
    if (_doUpdateResources) invalidate(DATA);
}

void ResourceHeaderBar::set_doUpdateResources(bool isOn) {
    _doUpdateResources = isOn;
    if (isOn) invalidate(DATA);
}

void ResourceHeaderBar::set_backgroundSkin(Ref<DisplayObject> skin) {
    if (skin == get_background()) return;
    // The sizes are read before the skin is moved away below. Without a skin the minimum falls
    // back to 0.
    set_minWidth(skin ? skin->get_width() : 0);
    set_minHeight(skin ? skin->get_height() : 0);
    set_background(std::move(skin));
}

void ResourceHeaderBar::draw() {
    // The first data are shown even while updates are off; only later ones wait.
    if (isInvalid(DATA) && _data.resources && (_doUpdateResources || !_hasShownData)) refreshData();
    LayoutGroup::draw();
    if (auto* const ground = get_background()) {
        // The ground reaches beyond the bar on both sides: an overhang of 10 on a width of 800
        // gives 820, from -10. It comes after the base's draw so that this size stands.
        ground->set_x(-_overhang);
        ground->set_width(get_width() + 2 * _overhang);
    }
    setHeaderTargetPositions();
}

void ResourceHeaderBar::refreshData() {
    using enum AnimatedResource::Marker;
    const auto warningIf = [](bool isDue) { return isDue ? TextFormatPool::RED : TextFormatPool::YELLOW; };
    // The exchange yields true from the second call on, so the first data appear without counting.
    // It has to stand before the ||, or an instant bar would skip it and never record that data
    // were shown.
    const bool isInstant = !std::exchange(_hasShownData, true) || _isInstant;
    for (auto* stock : _stocks) {
        const std::string& type = stock->resourceType;
        // Capped at the storage, so the comparison below means full: 1200 with a storage of 1000
        // shows 1000 in red.
        const int amount = std::min(_data.storage, _data.resources->getResourceAmount(type));
        if (isInstant)
            stock->instantUpdateAmountText(amount);
        else
            stock->updateAmountTextWithAnimation(amount);
        stock->set_displayColor(warningIf(amount >= _data.storage));
        stock->set_marker(type == _data.resourcePlenty ? plus : type == _data.resourceRare ? minus : none);
    }
    _population->set_text(std::to_string(_data.resources->population));
    _population->set_displayColor(warningIf(_data.resources->population <= 0));
    _gold->set_label(std::to_string(_data.gold));
}

void ResourceHeaderBar::setHeaderTargetPositions() {
    using Type = RewardTweenFactory;
    // Off the stage there are no stage positions to publish, and the former ones stay.
    if (!get_stage()) return;
    Type::TARGET_POSITIONS[Type::REWARD_RESOURCE_TWEEN_WOOD] = _stocks[0]->get_iconPosition();
    Type::TARGET_POSITIONS[Type::REWARD_RESOURCE_TWEEN_STONE] = _stocks[1]->get_iconPosition();
    Type::TARGET_POSITIONS[Type::REWARD_RESOURCE_TWEEN_IRON] = _stocks[2]->get_iconPosition();
    Type::TARGET_POSITIONS[Type::REWARD_TWEEN_GOLD] = _gold->toStage({scaled(8), scaled(18)});
}

}  // namespace korvadia
