#pragma once

#include "models/trade/FilterData.h"
#include "ui/Kit.h"

namespace korvadia {

// The active filters, and a button to the page of all filters.
class FilterPanel : public LayoutGroup {
public:
    // Both events bubble.
    static constexpr EventId<> SHOW_FILTER_DETAILS{"SHOW_FILTER_DETAILS"};
    static constexpr EventId<Ref<FilterData>> REMOVE_FILTER{"REMOVE_FILTER"};

    FilterPanel();

    // A filter that lets all tradable goods pass isn't shown. Gold is one of them if it can be traded.
    void show(std::vector<Ref<FilterData>> filters, bool isGoldTradable);

private:
    LayoutGroup* _displays;
    Label* _none;
};

}  // namespace korvadia
