/*
 * Turns JSON records into inventory items and finds the power behind an item. Creation tries a
 * power first and falls back to UnknownItem.
 */
#include "models/inventory/InventoryItems.h"

#include "foundation/texts/Underscore.h"
#include "models/gods/DataPowers.h"

namespace korvadia {

std::string PowerInventoryItem::getPowerType(Json record) {
    // The nested power_id wins; the one at the top level is read only if the nested text is empty.
    const std::string type = record["properties"]["power_id"].text();
    return type.empty() ? record["power_id"].text() : type;
}

std::string PowerInventoryItem::get_unitPowerSubType() const {
    return power->get_isUnitTypePower() ? power->get_subType() : "";
}

std::string UnknownItem::get_name() const { return _gettext("Unknown item"); }

Markup UnknownItem::get_description() const {
    return _gettext("Sorry, but this item is unknown in the mobile version.");
}

Ref<Power> powerOf(const Ref<IStashable>& item) {
    if (const auto kept = as<PowerInventoryItem>(item)) return kept->power;
    // A won item merely wraps an inventory item, so the search goes on with the wrapped one.
    if (const auto won = as<WonItem>(item)) return powerOf(won->item);
    const auto offered = as<StashablePower>(item);
    return offered ? offered->power : nullptr;
}

Ref<InventoryItem> InventoryItemFactory::createItem(Json record) {
    if (const auto power = DataPowers::getNewInstance(PowerInventoryItem::getPowerType(record), record))
        return make<PowerInventoryItem>(power, record);
    return make<UnknownItem>(record);
}

}  // namespace korvadia
