#pragma once

#include "messages/NavigationObject.h"
#include "models/inventory/InventoryModels.h"

namespace korvadia {

// The item whose details are to be shown.
struct InventoryItemNavigationTarget : NavigationTarget {
    Ref<InventoryItem> inventoryItem;
    bool isExtended = false;  // whether the item lies in the extended inventory
};

}  // namespace korvadia
