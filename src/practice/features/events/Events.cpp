/*
 * Hands out collectible items during events and answers which events exist and run. An order leads
 * to findPieces, which goes through the benefits, matches each running one with a collection,
 * picks kinds and amounts from a counter on the player, and lets bring update the stored total and
 * tell the client. Nothing is random: the same counter gives the same finds.
 */
#include "practice/features/events/Events.h"

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/features/gods/Spells.h"

namespace korvadia::practice {
namespace {

struct Collection {
    const char* event;  // the event's type
    const char* item;   // the item's id; followed by a number if there are several kinds
    int kinds = 1;
    bool bringsAll = false;  // whether each find brings one item of every kind
};
constexpr Collection collections[] = {
    {"easter", "ingredient", 8},
    {"missions", "mission_unit_", 6, true},
    {"gridevent", "grid"},
    {"rota", "rota_tyche_coins"},
};

// Null both for a benefit that belongs to no collection and for one whose event is not running
// now.
const Collection* collectionOf(const World& world, const Record& benefit) {
    const auto found = std::ranges::find(collections, typeOf(benefit), &Collection::event);
    return found == std::end(collections) || !isRunning(world, benefit) ? nullptr : found;
}

// One town with a main building of level 3 or more is enough, and it need not be the town that
// placed the order.
bool takesPart(const Visit& visit) {
    return std::ranges::any_of(visit.world.townsOf(visit.playerId()),
                               [&](Id town) { return levelOf(visit.world.get("towns", town), "main") >= 3; });
}

// The number of items that the player has found, in the table "finds": {"item_id": "grid", "amount": 12}.
Record& findsOf(const Visit& visit, const std::string& item) {
    for (auto& [id, find] : visit.world.table("finds"))
        if (whole(find, "player_id") == visit.playerId() && text(find, "item_id") == item) return find;
    return visit.world.add("finds", {{"player_id", visit.playerId()}, {"item_id", item}});
}

void bring(const Visit& visit, const Collection& collection, std::int64_t kind, std::int64_t pieces) {
    // Kinds count from 0 but item names from 1: kind 0 of "missions" is "mission_unit_1". A
    // collection of one kind uses its bare name, such as "grid".
    const std::string item = collection.item + (collection.kinds > 1 ? std::to_string(kind + 1) : "");
    Record& finds = findsOf(visit, item);
    const std::int64_t before = whole(finds, "amount");
    const Id id = whole(finds, "id");
    finds["amount"] = before + pieces;
    // Ingredients have a notice of their own that carries just the new pieces; other items also
    // report the old and new totals.
    if (item.starts_with("ingredient"))
        return visit.world.changed(visit.playerId(), "EasterDroppedIngredient", id,
                                   {{"id", id}, {"ingredients", {{item, pieces}}}});
    visit.world.changed(visit.playerId(), "CollectedItem", id,
                        {{"id", id},
                         {"item_id", item},
                         {"delta", pieces},
                         {"new_amount", before + pieces},
                         {"old_amount", before},
                         {"player_id", visit.playerId()}});
}

}  // namespace

const Record* eventOf(World& world, std::string_view type) {
    for (const auto& [id, event] : world.table("events"))
        if (text(event, "type") == type) return &event;
    return nullptr;
}

bool isRunning(const World& world, const Record& event) {
    // The end is exclusive: an event from 100 to 200 runs at 199 but not at 200.
    return whole(event, "starts_at") <= world.now() && world.now() < whole(event, "ends_at");
}

std::string typeOf(const Record& benefit) {
    const json::value* const params = benefit.if_contains("params");
    const bool isEvent = text(benefit, "benefit_type") == "largeicon" && params && params->is_object();
    return isEvent ? text(params->get_object(), "type") : "";
}

void findPieces(const Visit& visit) {
    for (const auto& [id, benefit] : visit.world.table("benefits")) {
        const Collection* collection = collectionOf(visit.world, benefit);
        if (!collection || !takesPart(visit)) continue;
        // The counter rises once for each running collection. At 9, "easter" brings kind 9 % 8 =
        // 1, "ingredient2", and 1 + 9 % 3 = 1 piece, or 2 with the boost. At 4, "missions" brings
        // all six kinds, starting with "mission_unit_5" and 2 pieces.
        const std::int64_t order = whole(visit.player, "finds");
        const int more = powerOn(visit.world, whole(visit.town(), "id"), "crafting_ingredients_boost") ? 1 : 0;
        visit.player["finds"] = order + 1;
        const int kinds = collection->bringsAll ? collection->kinds : 1;
        for (int next = 0; next < kinds; ++next)
            bring(visit, *collection, (order + next) % collection->kinds, 1 + (order + next) % 3 + more);
    }
}

// "event_data" is empty at first: the mermaid and the gate add their records.
extern const Feature eventFeature{.fixedData = R"({"event_data": {}})"};

}  // namespace korvadia::practice
