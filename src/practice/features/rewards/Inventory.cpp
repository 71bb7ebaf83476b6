
/*
 * Holds the players' items on two shelves, the standard and the extended inventory, and lets
 * players use or trash items and buy more slots. The calls are templates over the shelf, so both
 * share one path: chosenItem checks the owner, then the item is used or removed, and the client
 * hears of the change. Other features put items in through storePower.
 */
#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Powers.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"

// The players' items are in the tables "inventory_items" and "premium_inventory_items" (the extended inventory):
//     {"power_id": "instant_resources", "configuration": {"amount": 300}, "count": 3}
// A player's record may have the number of open "inventory_slots".
namespace korvadia::practice {

namespace {

// The ninth slot costs 50 gold and the tenth to twelfth 100 each, so all four together cost 350.
constexpr int openSlots = 8, allSlots = 12, nextSlotPrice = 50, furtherSlotPrice = 100;

struct Shelf {
    const char* table;
    const char* subject;
};
// In the order of the values of Inventory, since shelfOf uses the value as the index.
constexpr Shelf shelves[] = {{"inventory_items", "InventoryItem"}, {"premium_inventory_items", "PremiumInventoryItem"}};
const Shelf& shelfOf(Inventory inventory) { return shelves[int(inventory)]; }

// Takes a copy, so that filling in the configuration for the client leaves the stored item as it
// is. Items that storePower adds have no "count" and are shown as 1.
Record itemRecord(Record item) {
    return {{"id", whole(item, "id")},
            {"count", whole(item, "count", 1)},
            {"properties",
             {{"power_id", text(item, "power_id")},
              {"configuration", configurationOf(text(item, "power_id"), part(item, "configuration"))}}}};
}

json::array itemsOf(World& world, Id player, const Shelf& shelf) {
    json::array items;
    for (const auto& [id, item] : world.table(shelf.table))
        if (whole(item, "player_id") == player) items.push_back(itemRecord(item));
    return items;
}

std::int64_t slotsOf(const Record& player) { return whole(player, "inventory_slots", openSlots); }

Record inventoryRecord(const Record& player) {
    return {{"id", whole(player, "id")}, {"accessible_slots", slotsOf(player)}, {"total_amount_of_slots", allSlots}};
}

// An item of another player gets the same refusal as one that doesn't exist.
template <Inventory inventory>
Record& chosenItem(const Visit& visit) {
    Record* item = visit.world.find(shelfOf(inventory).table, whole(visit.params, "inventory_item_id"));
    if (!item || whole(*item, "player_id") != visit.playerId()) throw Refusal("You do not have this item any more.");
    return *item;
}

template <Inventory inventory>
void remove(const Visit& visit, const Record& item) {
    // The id has to be read first, as `item` refers to the row that is erased next.
    const Id id = whole(item, "id");
    visit.world.table(shelfOf(inventory).table).erase(id);
    visit.world.gone(visit.playerId(), shelfOf(inventory).subject, id);
}

// Refuses what would be used up for nothing.
void checkUse(const Visit& visit, Record& item) {
    const std::string power = text(item, "power_id");
    if (power == "favor_boost" && godOf(visit.world, visit.playerId()).empty())
        throw Refusal("None of your cities worships a god.");
    const auto valuesIn = [&](Record& of) { return configurationOf(power, part(of, "configuration")); };
    // An item is refused only if the same power with the same values lies on the town and its room
    // is still needed. Both configurations go through configurationOf, so that they are compared
    // in the same form.
    for (Record* lying : powersOn(visit.world, whole(visit.town(), "id")))
        if (text(*lying, "power_id") == power && isRoomNeeded(visit.world, *lying) &&
            valuesIn(*lying) == valuesIn(item))
            throw Refusal("The last settlers still need their room, and keep it.");
}

// The count goes down only after the power has worked, so a refusal costs nothing. A count of 3
// becomes 2 and is sent as a change; a missing count means 1, becomes 0, and the item is removed.
template <Inventory inventory>
json::value useItem(const Visit& visit) {
    Record& item = chosenItem<inventory>(visit);
    checkUse(visit, item);
    usePower(visit.world, visit.town(), item);
    const std::int64_t left = whole(item, "count", 1) - 1;
    item["count"] = left;
    if (left > 0)
        visit.world.changed(visit.playerId(), shelfOf(inventory).subject, whole(item, "id"), itemRecord(item));
    else
        remove<inventory>(visit, item);
    return nullptr;
}

// Removes the whole entry, whatever its count is.
template <Inventory inventory>
json::value trashItem(const Visit& visit) {
    remove<inventory>(visit, chosenItem<inventory>(visit));
    return nullptr;
}

json::value openSlot(const Visit& visit) {
    if (slotsOf(visit.player) >= allSlots) throw Refusal("All slots are open.");
    // The price depends on the slots open before the purchase: 50 with 8 open, 100 with 9 to 11.
    // The slot is added after the payment, so a refusal there opens nothing.
    spendGold(visit.world, visit.player, slotsOf(visit.player) == openSlots ? nextSlotPrice : furtherSlotPrice);
    visit.player["inventory_slots"] = slotsOf(visit.player) + 1;
    visit.world.changed(visit.playerId(), "Inventory", visit.playerId(), inventoryRecord(visit.player));
    return nullptr;
}

void inventoryData(const Visit& visit, Record& data) {
    data["inventory"] = inventoryRecord(visit.player);
    // Each key is the number of the slot from which the price holds: "1" is free, "9" costs 50,
    // and "10" and above cost 100. This has to agree with openSlot.
    data["inventory_costs"] = {
        {"1", 0}, {std::to_string(openSlots + 1), nextSlotPrice}, {std::to_string(openSlots + 2), furtherSlotPrice}};
    for (const Shelf& shelf : shelves) data[shelf.table] = itemsOf(visit.world, visit.playerId(), shelf);
}

const Call<Visit> inventoryCalls[] = {
    {"ApiInventoryItem.utilize", "inventory_item_id:int", "", useItem<Inventory::Standard>},
    {"ApiInventoryItem.trash", "inventory_item_id:int", "", trashItem<Inventory::Standard>},
    {"ApiPremiumInventoryItem.utilize", "inventory_item_id:int", "", useItem<Inventory::Extended>},
    {"ApiPremiumInventoryItem.trash", "inventory_item_id:int", "", trashItem<Inventory::Extended>},
    {"ApiInventory.extend", "", "", openSlot},
};

}  // namespace

void storePower(World& world, Id player, const Record& power, Inventory inventory) {
    const Shelf& shelf = shelfOf(inventory);
    // Only the standard shelf has a limit. It counts entries and not their "count", so with 8 open
    // slots the ninth entry is refused.
    if (inventory == Inventory::Standard &&
        std::ssize(itemsOf(world, player, shelf)) >= slotsOf(world.get("players", player)))
        throw Refusal("Your inventory is full.");
    // Only the power and its configuration are taken over. Fields of a reward such as "giver" or
    // "reward_id" don't get into the item.
    Record item{{"player_id", player}, {"power_id", text(power, "power_id")}};
    if (const json::value* configuration = power.if_contains("configuration")) item["configuration"] = *configuration;
    const Record& stored = world.add(shelf.table, std::move(item));
    world.changed(player, shelf.subject, whole(stored, "id"), itemRecord(stored));
}

extern const Feature inventoryFeature{.calls = inventoryCalls, .initialData = inventoryData};

}  // namespace korvadia::practice
