#pragma once

#include "screens/market/ResourceToggle.h"

namespace korvadia {

// The choice of one resource, or of all. Something is always chosen.
class FilterButtonGroup : public LayoutGroup {
public:
    // Bubbles when another resource is chosen: by a tap, or because the old one isn't available any more.
    static constexpr EventId<const std::string&> FILTER_SELECTION_CHANGED{"FILTER_SELECTION_CHANGED"};

    explicit FilterButtonGroup(const char* icon);

    void set_isGoldTradingEnabled(bool isEnabled);  // whether this world trades gold
    // Locks or unlocks gold. If everything was chosen, it still is, with or without gold. A choice of gold alone ends
    // with the lock.
    void set_isMarketLevelSufficientForGoldTrading(bool isSufficient);

    std::string get_filteredResourceType() const;
    void set_filteredResourceType(std::string_view resource);  // a resource that can't be chosen changes nothing
    void reset() { set_filteredResourceType(_canTradeForGold ? FilterData::ALL : FilterData::ALL_BUT_GOLD); }
    void resetIfResourceTypeMatches(std::string_view resource);  // chooses everything if just this resource was chosen

private:
    static bool needsGold(std::string_view resource);

    std::vector<ResourceToggle*> _buttons;
    Ref<ToggleGroup> _group = make<ToggleGroup>();
    bool _canTradeForGold = false;
};

}  // namespace korvadia
