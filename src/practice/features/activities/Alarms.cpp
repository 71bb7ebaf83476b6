// Warnings for the player. A world's file may contain them, and a test may change them while the game runs:
//     settings   "maintenance" (its text) with "maintenance_at";  "shutdown_at"
//     a table    "notices" (Notices.h)

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/features/activities/Notices.h"
#include "practice/features/war/Conquest.h"

namespace korvadia::practice {

namespace {

// Has the moment 0 if none is ahead.
Record maintenanceRecord(World& world) {
    const Seconds at = whole(world.settings(), "maintenance_at");
    // A past moment turns into 0, so the record itself changes when the time comes, and
    // watchAlarms notices that without a timer.
    return {{"id", 1}, {"message", text(world.settings(), "maintenance")}, {"timestamp", at > world.now() ? at : 0}};
}

// Stays true after the moment has passed, while daysUntilShutdown then gives 0.
bool isShuttingDown(World& world) { return whole(world.settings(), "shutdown_at") > 0; }

std::int64_t daysUntilShutdown(World& world) {
    // Rounds up to whole days: one second left gives 1, a day and a half gives 2, exactly two days
    // give 2. A moment in the past counts as 0.
    return (std::max<Seconds>(0, whole(world.settings(), "shutdown_at") - world.now()) + day - 1) / day;
}

// The id is also the key, so that tellTakeovers can look up the same takeover in an older
// snapshot.
Record takeoverRecords(World& world) {
    Record records;
    for (const auto& [id, takeover] : world.table("takeovers"))
        records[std::to_string(id)] = {{"id", id},
                                       {"type", text(takeover, "type", "attack_takeover")},
                                       {"target_town_id", whole(takeover, "target_town_id")},
                                       {"started_at", whole(takeover, "started_at")},
                                       {"finished_at", whole(takeover, "finished_at")}};
    return records;
}

// The snapshot that watchAlarms compares with the one before. Whatever is to be noticed as a
// change must be in it.
Record alarmsOf(const Visit& visit) {
    json::array conquered;
    for (const Id town : visit.world.townsOf(visit.playerId()))
        if (siegeOf(visit.world, town)) conquered.push_back(town);
    return {{"maintenance", maintenanceRecord(visit.world)},
            {"shutdown", isShuttingDown(visit.world)},
            {"takeovers", takeoverRecords(visit.world)},
            {"conquered", std::move(conquered)}};
}

void alarmsData(const Visit& visit, Record& data) {
    json::array takeovers;
    for (const auto& [id, takeover] : takeoverRecords(visit.world)) takeovers.push_back(takeover);
    data["takeovers"] = std::move(takeovers);
    data["maintenance"] = maintenanceRecord(visit.world);
    data["world_shutdown_started"] = isShuttingDown(visit.world);
    data["days_left_until_shutdown"] = daysUntilShutdown(visit.world);

    // From here on, watchAlarms tells only what differs from the data just given.
    visit.player["known_alarms"] = alarmsOf(visit);
}

// If 5 and 6 were known, and now there are 7 and a 6 with another end, then 6 and 7 are sent as
// changed and 5 as gone.
void tellTakeovers(const Visit& visit, const Record& known, const Record& now) {
    for (const auto& [id, takeover] : now)
        if (!known.contains(id) || known.at(id) != takeover)
            visit.world.changed(visit.playerId(), "Takeover", idOf(id), takeover.get_object());
    for (const auto& [id, takeover] : known)
        if (!now.contains(id)) visit.world.gone(visit.playerId(), "Takeover", idOf(id));
}

void tellNotice(World& world, Record& notice) {
    Record params = notice;
    for (const char* own : {"id", "player_id"}) params.erase(own);
    const std::string kind = text(notice, "notification_type");
    // Only this one kind keeps its own type. The row's other members travel as JSON in a single
    // parameter.
    world.tell(whole(notice, "player_id"), {{"type", kind == "domination_era_started" ? kind : "mass_notification"},
                                            {"param_id", 4},
                                            {"param_str", json::serialize(params)}});
    // Has to follow the call of tell, as watchAlarms compares this number with the session's to
    // decide whether the notice must come again.
    notice["told_as"] = world.lastNotice();
}

void watchAlarms(const Visit& visit) {
    // Without a snapshot from alarmsData there is nothing to compare with.
    if (!visit.player.contains("known_alarms")) return;
    World& world = visit.world;
    const Id player = visit.playerId();
    // Stores the new snapshot at once and keeps the old one in `known`, so each change is told a
    // single time.
    Record now = alarmsOf(visit), known = std::exchange(part(visit.player, "known_alarms"), now);

    // A new text counts as a change, too, not just a new moment.
    if (now["maintenance"] != known["maintenance"]) {
        if (Record ahead = maintenanceRecord(world); whole(ahead, "timestamp") > 0)
            world.changed(player, "Maintenance", 1, std::move(ahead));
        else
            world.gone(player, "Maintenance", 1);
    }
    // Told only when the shutdown is first noticed; moving its date later tells nothing.
    if (isShuttingDown(world) && !flag(known, "shutdown"))
        world.tell(player,
                   {{"type", "systemmessage"},
                    {"subject", "startShutdownCountdown"},
                    {"param_str", json::serialize(Record{{"days_left_until_shutdown", daysUntilShutdown(world)}})}});
    // Sends a town again if its siege has begun or ended since the last snapshot, that is, if only
    // one of the two has it.
    for (const Id id : world.townsOf(player))
        if ((siegeOf(world, id) != nullptr) != (std::ranges::count(list(known, "conquered"), json::value(id)) > 0))
            tellTown(world, world.get("towns", id));
    tellTakeovers(visit, part(known, "takeovers"), part(now, "takeovers"));
    for (auto& [id, notice] : world.table("notices"))
        if (whole(notice, "player_id") == player && whole(notice, "told_as") <= visit.session.lastNotice)
            tellNotice(world, notice);
}

}  // namespace

void tellEverybody(World& world, std::string_view kind, const Record& what) {
    for (const auto& [id, player] : world.table("players")) {
        // Players who have never logged in get no row.
        if (!player.contains("logged_in_at")) continue;
        Record notice = what;
        notice["player_id"] = id;
        notice["notification_type"] = kind;
        // The row stays in the table after this first telling, so watchAlarms can bring it back in
        // a later session.
        tellNotice(world, world.add("notices", std::move(notice)));
    }
}

std::string linkToAlliance(World& world, Id id) {
    // An alliance that is gone gives an empty text instead of a broken link.
    const Record* alliance = world.find("alliances", id);
    if (!alliance) return "";
    return "<a href='de.dravenholt.korvadia.view.allianceProfile," + std::to_string(id) + "'>" +
           text(*alliance, "name") + "</a>";
}

extern const Feature alarmFeature{.initialData = alarmsData, .keepUp = watchAlarms};

}  // namespace korvadia::practice
