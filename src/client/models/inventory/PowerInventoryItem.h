#pragma once

#include "models/inventory/StashablePower.h"

namespace korvadia {

// A power in the player's inventory.
struct PowerInventoryItem : PowerAsItem<InventoryItem> {
    using PowerAsItem::PowerAsItem;

    int get_stackCount() const override { return stackCount; }
    // The unit that it brings; empty for other powers.
    std::string get_unitPowerSubType() const { return power->get_isUnitTypePower() ? power->get_subType() : ""; }

    int stackCount = 1;
};

}  // namespace korvadia
