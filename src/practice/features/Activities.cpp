#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

json::value tellCommands(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    const Record none{{"arising", json::array()}, {"running", json::array()}};
    visit.world.changed(visit.playerId(), "CommandsMenuBubble", town,
                        {{"synced", true},
                         {"attack_commands_count", 0},
                         {"incoming_attacks_total", 0},
                         {"unit_movements", json::array()},
                         {"spy_movements", Record()},
                         {"colonization_commands", json::array()},
                         {"conqueror_units", json::array()},
                         {"revolts", {{"beyond", none}, {"in_current_town", none}}}});
    return nullptr;
}

json::value deleteNotice(const Visit& visit) {
    visit.world.forget(visit.playerId(), whole(visit.params, "id"));
    return nullptr;
}

// For developers: whatever runs in the town ends now.
json::value makeDue(const Visit& visit) {
    for (const char* orders : {"building_orders", "research_orders", "unit_orders"})
        for (auto& [id, order] : visit.world.table(orders))
            if (whole(order, "town_id") == whole(visit.town(), "id"))
                order["created_at"] = order["to_be_completed_at"] = visit.world.now();
    return nullptr;
}

const Call<Visit> activityCalls[] = {
    {"ApiCommandsMenuBubble.forceUpdate", "", "", tellCommands, {.get = true}},
    {"ApiNotifications.mobileDummyFetch", "", "", noted},
    {"ApiNotifications.delete", "id:int", "", deleteNotice},
    {"debug.commands_due", "offset:int=12, town_id:int", "", makeDue},
    {"debugRequest.debugRequest", "", "", noted},
};

}  // namespace

extern const Feature activityFeature{.calls = activityCalls};

}  // namespace korvadia::practice
