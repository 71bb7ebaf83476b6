#pragma once

#include "screens/market/ResourceToggle.h"

namespace korvadia {

// The choice of a resource, or of all of them: one is always chosen.
class FilterButtonGroup : public LayoutGroup {
public:
    // Bubbles: the chosen one is another, by a tap or by itself.
    static constexpr EventId<const std::string&> FILTER_SELECTION_CHANGED{"FILTER_SELECTION_CHANGED"};

    explicit FilterButtonGroup(const char* icon);

    void set_isGoldTradingEnabled(bool isEnabled);  // in this world
    // A choice changes with it only where it stands for all there is to trade with.
    void set_isMarketLevelSufficientForGoldTrading(bool isSufficient);

    std::string get_filteredResourceType() const;
    void set_filteredResourceType(std::string_view resource);  // one that can't be chosen changes nothing
    void reset() { set_filteredResourceType(_canTradeForGold ? FilterData::ALL : FilterData::ALL_BUT_GOLD); }
    void resetIfResourceTypeMatches(std::string_view resource);  // a single one

private:
    static bool needsGold(std::string_view resource);

    std::vector<ResourceToggle*> _buttons;
    Ref<ToggleGroup> _group = make<ToggleGroup>();
    bool _canTradeForGold = false;
};

}  // namespace korvadia
