#pragma once

#include "models/inventory/InventoryModels.h"
#include "ui/Kit.h"

namespace korvadia {

// A slot of the inventory. If it is locked, its price lies over it.
class InventorySlotItemRenderer : public LayoutGroup {
public:
    static constexpr EventId<Ref<InventorySlot>> TAPPED{"InventorySlotItemRenderer.TAPPED"};  // bubbles

    explicit InventorySlotItemRenderer(Ref<InventorySlot> slot);

private:
    void onTap();

    const Ref<InventorySlot> _slot;
};

}  // namespace korvadia
