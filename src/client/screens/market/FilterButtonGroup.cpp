/*
 * Offers six toggles in one toggle group as a choice of resource. Taps and resets both act on that
 * group, whose change event is bubbled with the chosen resource. Two switches govern gold: one
 * shows or hides its toggles, the other locks them and moves a choice that no longer fits.
 */
#include "screens/market/FilterButtonGroup.h"

#include "ui/WidgetTools.h"

namespace korvadia {

FilterButtonGroup::FilterButtonGroup(const char* icon)
    : LayoutGroup(column({.gap = scaled(10), .across = Align::center})) {
    add<AssetLoadedImage>(icon);
    add<AssetLoadedImage>("ornament_filter");
    auto* const buttons = add<LayoutGroup>(tiles({.gap = scaled(10), .columns = 2}));
    constexpr std::string_view RESOURCES[] = {"wood",         "stone", "iron", "gold", FilterData::ALL_BUT_GOLD,
                                              FilterData::ALL};
    for (const auto resource : RESOURCES) {
        auto* const button = _buttons.emplace_back(buttons->add<ResourceToggle>(resource));
        button->set_toggleGroup(_group);
    }
    // A choice must exist before the lock is set, since that reads it. The listener comes last, so
    // the set-up doesn't bubble.
    reset();
    set_isGoldTradingEnabled(false);
    set_isMarketLevelSufficientForGoldTrading(false);
    _group->on(CHANGE, this, [this] { bubble(FILTER_SELECTION_CHANGED, get_filteredResourceType()); });
}

bool FilterButtonGroup::needsGold(std::string_view resource) {
    return resource == "gold" || resource == FilterData::ALL;
}

void FilterButtonGroup::set_isGoldTradingEnabled(bool isEnabled) {
    for (auto* const button : _buttons)
        if (needsGold(button->resourceType)) setShown(*button, isEnabled);
}

void FilterButtonGroup::set_isMarketLevelSufficientForGoldTrading(bool isSufficient) {
    // Must be read before _canTradeForGold changes. An unlock turns all but gold into all; a
    // choice of wood stays.
    const bool isAllChosen =
        get_filteredResourceType() == (_canTradeForGold ? FilterData::ALL : FilterData::ALL_BUT_GOLD);
    const bool hasChanged = std::exchange(_canTradeForGold, isSufficient) != isSufficient;
    // Locks come before the reset, which passes over locked buttons.
    for (auto* const button : _buttons) button->set_isLocked(needsGold(button->resourceType) && !isSufficient);
    if (hasChanged && (isAllChosen || needsGold(get_filteredResourceType()))) reset();
}

std::string FilterButtonGroup::get_filteredResourceType() const {
    return static_cast<const ResourceToggle*>(_group->get_selected())->resourceType;
}

void FilterButtonGroup::set_filteredResourceType(std::string_view resource) {
    for (auto* const button : _buttons)
        if (button->resourceType == resource && !button->get_isLocked()) button->set_isSelected(true);
}

void FilterButtonGroup::resetIfResourceTypeMatches(std::string_view resource) {
    const bool isGroup = resource == FilterData::ALL || resource == FilterData::ALL_BUT_GOLD;
    // Both sides of a trade may stand on everything, so such a choice clears nothing.
    if (!isGroup && resource == get_filteredResourceType()) reset();
}

}  // namespace korvadia
