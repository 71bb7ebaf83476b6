/*
 * Keeps the items, slot counts and slot prices of the inventory, and builds lists of slots from
 * them. Records from the server set the counts, and the prices come with the initial data. The
 * standard list lays the sorted items over the slots by position, while the extended list makes
 * one slot for each item. Orders to use, trash or extend go out as API requests.
 */
#include "models/inventory/InventoryModels.h"

#include <algorithm>
#include <tuple>

#include "core/Number.h"
#include "foundation/texts/Underscore.h"
#include "messages/ToastNotificationSignal.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

std::vector<Ref<InventoryItem>> BaseInventoryItemModel::getSortedItems() const {
    std::vector<Ref<InventoryItem>> items;
    for (InventoryItem& item : records()) items.emplace_back(&item);
    std::ranges::stable_sort(items, compareInventoryItems);
    return items;
}

bool BaseInventoryItemModel::compareInventoryItems(const Ref<InventoryItem>& a, const Ref<InventoryItem>& b) {
    const auto rank = [](const Ref<InventoryItem>& item) {
        const auto kept = as<PowerInventoryItem>(item);
        // Tuples compare from left to right, so the leading 0 or 1 puts powers before other items.
        // Those others tie, and the stable sort keeps their given order.
        return kept ? std::tuple(0, item->get_name(), kept->power->powerType, item->get_level())
                    : std::tuple(1, std::string(), std::string(), 0);
    };
    return rank(a) < rank(b);
}

void BaseInventoryItemModel::utilize(int inventoryItemId) {
    give(ApiRequest(_apiClass, "utilize")
             .with("inventory_item_id", inventoryItemId)
             .onSuccess(this, &BaseInventoryItemModel::onUtilizeSuccess));
}

void BaseInventoryItemModel::onUtilizeSuccess() { _toast->dispatch(_gettext("Item used successfully")); }

void BaseInventoryItemModel::trash(int inventoryItemId) {
    give(ApiRequest(_apiClass, "trash").with("inventory_item_id", inventoryItemId));
}

InventorySlots PremiumInventoryItemModel::get_extendedSlots() const {
    InventorySlots slots;
    for (const auto& item : getSortedItems()) {
        slots.push_back(make<InventorySlot>());
        slots.back()->item = item;
        slots.back()->isExtendedSlot = true;
    }
    return slots;
}

void InventoryModel::initialize(Json initialData) {
    parseData(initialData["inventory"]);
    // Without this, prices from an earlier initialization would stay for slots that the new data
    // doesn't list.
    _costs.clear();
    for (const auto& [slot, cost] : initialData["inventory_costs"].members()) _costs[toInt(slot)] = cost.integer();
}

void InventoryModel::reset() {
    _accessibleSlots = _allSlots = 0;
    _costs.clear();
}

void InventoryModel::update(Json record) {
    if (!record.has("id")) return;
    parseData(record);
    _updateSignal.dispatch();
}

void InventoryModel::parseData(Json record) {
    _accessibleSlots = record["accessible_slots"].integer(_accessibleSlots);
    // The present total is the default, and the result is held between 0 and MOST_SLOTS: a total
    // of 700 becomes 500.
    _allSlots = std::clamp(record["total_amount_of_slots"].integer(_allSlots), 0, MOST_SLOTS);
}

InventorySlots InventoryModel::get_standardSlots() {
    const auto items = _items->getSortedItems();
    // With no prices at all, each slot gets the default of 50. Otherwise the slots before the
    // first listed price cost 0.
    int cost = _costs.empty() ? InventorySlot().cost : 0;
    InventorySlots slots;
    for (int index = 0; index < _allSlots; ++index) {
        // Indices start at 0, but prices are keyed from 1. With prices {3: 50, 5: 100}, slots 3
        // and 4 cost 50, and slots from 5 on cost 100.
        if (const auto found = _costs.find(index + 1); found != _costs.end()) cost = found->second;
        InventorySlot& slot = *slots.emplace_back(make<InventorySlot>());
        if (index < std::ssize(items)) slot.item = items[index];
        slot.cost = cost;
        // With 4 accessible slots, indices 0 to 3 are open, and index 4 is both locked and active.
        // If all slots are accessible, none is active.
        slot.isLocked = index >= _accessibleSlots;
        slot.isActive = index == std::max(0, _accessibleSlots);
    }
    return slots;
}

void InventoryModel::extend() {
    give(ApiRequest("ApiInventory", "extend").provenBy([this] { return _accessibleSlots; }));
}

}  // namespace korvadia
