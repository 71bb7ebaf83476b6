/*
 * Builds the tile for one slot: a button with the item's icon and, over a locked slot, a lock and
 * a button with the price. Both buttons lead to the same event, which carries the slot, so the
 * listener decides by the slot's state what a tap means. The look is settled in the constructor.
 */
#include "screens/inventory/InventorySlotItemRenderer.h"

#include "widgets/powers/PowerIcon.h"

namespace korvadia {

InventorySlotItemRenderer::InventorySlotItemRenderer(Ref<InventorySlot> slot)
    : LayoutGroup(make<AnchorLayout>()), _slot(std::move(slot)) {
    const bool isBought = !_slot->isLocked;
    auto* const place = add<Button>();
    place->set_skin(make<AssetLoadedImage>("inventory_slot"));
    // Without an item this button is disabled. A locked, active slot can then still be tapped
    // through its price button, which depends on isActive alone.
    place->set_isEnabled(_slot->item && (isBought || _slot->isActive));
    place->on(TRIGGERED, this, &InventorySlotItemRenderer::onTap);
    if (_slot->item) {
        const auto icon = make<PowerIcon>();
        icon->set_powerData(_slot->item);
        place->set_icon(icon);
        place->set_name(_slot->item->get_textureId());
    }
    if (isBought) return;
    place->allow(Flaw::unreachable);  // the price lies over it on purpose
    auto* const lock = add<AssetLoadedImage>("inventory_lock");
    // Lets a tap on the lock reach the button beneath it.
    lock->set_touchable(false);
    lock->anchor().centerX().centerY(scaled(-15));
    auto* const buy = add<KorvaButton>(std::to_string(_slot->cost),
                                       _slot->isActive ? KorvaButton::STYLE_NAME_LIST_INVENTORY_GOLD_BUTTON
                                                       : "BACKGROUND_BROWN BORDER_GOLD_THIN ICON_HEADER_GOLD "
                                                         "ICON_POSITION_RIGHT TEXT_HEADER_RESOURCE REDUCED_PADDING");
    buy->set_touchable(_slot->isActive);
    buy->on(TRIGGERED, this, &InventorySlotItemRenderer::onTap);
    buy->anchor().centerX().bottom(scaled(8));
}

void InventorySlotItemRenderer::onTap() { bubble(TAPPED, _slot); }

}  // namespace korvadia
