#pragma once

#include "models/trade/FilterData.h"
#include "ui/Kit.h"

namespace korvadia {

// The filters in use, and the way to others.
class FilterPanel : public LayoutGroup {
public:
    // Both bubble.
    static constexpr EventId<> SHOW_FILTER_DETAILS{"SHOW_FILTER_DETAILS"};
    static constexpr EventId<Ref<FilterData>> REMOVE_FILTER{"REMOVE_FILTER"};

    FilterPanel();

    // All there is to trade with is no filter: gold counts where it can be traded.
    void show(std::vector<Ref<FilterData>> filters, bool isGoldTradable);

private:
    LayoutGroup* _displays;
    Label* _none;
};

}  // namespace korvadia
