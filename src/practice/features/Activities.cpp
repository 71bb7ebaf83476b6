/*
 * Tells a player how many attacks are coming at his towns, and answers the calls for notices and
 * for a developer's shortcut. The number last told is kept in the player's record as
 * "known_attacks": tellCommands() writes it, and watchAttacks() compares it with a fresh count to
 * tell him only of changes.
 */
#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

// Against all of his towns: each has a plain number, "incoming_attacks".
std::int64_t incomingAttacks(const Visit& visit) {
    std::int64_t total = 0;
    // townsOf() lists only towns that are in the table, so find() gives a row for each of them.
    for (const Id town : visit.world.townsOf(visit.playerId()))
        total += whole(*visit.world.find("towns", town), "incoming_attacks");
    return total;
}

json::value tellCommands(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    const std::int64_t attacks = incomingAttacks(visit);
    // Without this, watchAttacks() would tell the same number again each time it runs. If 2 are
    // known and 3 are coming, he is told once and 3 is known from then on.
    visit.player["known_attacks"] = attacks;
    const Record none{{"arising", json::array()}, {"running", json::array()}};
    visit.world.changed(visit.playerId(), "CommandsMenuBubble", town,
                        {{"synced", true},
                         {"attack_commands_count", 0},
                         {"incoming_attacks_total", attacks},
                         {"unit_movements", json::array()},
                         {"spy_movements", Record()},
                         {"colonization_commands", json::array()},
                         {"conqueror_units", json::array()},
                         {"revolts", {{"beyond", none}, {"in_current_town", none}}}});
    return nullptr;
}

void watchAttacks(const Visit& visit) {
    // A player without "known_attacks" counts as knowing of 0, so he hears nothing until a first
    // attack is on its way.
    if (visit.ownTown && incomingAttacks(visit) != whole(visit.player, "known_attacks")) tellCommands(visit);
}

json::value deleteNotice(const Visit& visit) {
    const Id id = whole(visit.params, "id");
    visit.world.forget(visit.playerId(), id);
    // A notice may also have a row in "notices", which would outlast the queue. The row has its
    // own id and holds the notice's number as "told_as"; the owner is compared too, so nobody
    // deletes another player's row.
    std::erase_if(visit.world.table("notices"), [&](const auto& notice) {
        return whole(notice.second, "player_id") == visit.playerId() && whole(notice.second, "told_as") == id;
    });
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

extern const Feature activityFeature{.calls = activityCalls, .keepUp = watchAttacks};

}  // namespace korvadia::practice
