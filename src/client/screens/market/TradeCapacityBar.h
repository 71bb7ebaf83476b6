/*
 * Shows a town's free trade capacity as a bar with the numbers written on it; show() has to be
 * called again whenever the town's capacity changes, as the bar keeps no link to the town.
 */
#pragma once

#include "models/town/TownVo.h"
#include "ui/Kit.h"
#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

// How much of a town's trade capacity is free.
class TradeCapacityBar : public LayoutGroup {
public:
    TradeCapacityBar() : LayoutGroup(column({.padding = scaled(10), .across = Align::stretch})) {
        set_background(ground("quest_bg_tasks"));
        _bar->set_touchable(false);
    }

    void show(const TownVo& town) {
        _bar->set_maximum(town.maximumTradeCapacity);
        _bar->set_value(town.availableTradeCapacity);
        _bar->set_text(_gettext("Capacity: %1s / %2s", town.availableTradeCapacity, town.maximumTradeCapacity));
    }

private:
    // Created before the constructor's body runs, which already uses it.
    ProgressBarWithText* const _bar = add<ProgressBarWithText>("NewUiProgressBarBlue");
};

}  // namespace korvadia
