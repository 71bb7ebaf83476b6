/*
 * Writes the three logs of an alliance and answers the client's calls for them. The log functions
 * at the end build a row, and enterInLog adds the log's name and the moment and puts it into the
 * table "alliance_log", which all three logs share. For reading, newestIn picks the rows of the
 * player's own alliance, and logEntry turns each into what the client expects. The members that
 * logEntry makes must agree with the answers described by logAnswer.
 */
#include <algorithm>

#include "practice/features/alliance/AllianceLog.h"
#include "practice/features/alliance/Own.h"

namespace korvadia::practice {

namespace {

void enterInLog(World& world, const char* log, Record entry) {
    entry["log"] = log;
    entry["event_at"] = world.now();
    world.add("alliance_log", std::move(entry));
}

// The name of a player, town or alliance in the log; null: it no longer exists.
json::value nameFor(World& world, const Record& entry, const std::string& who, std::string_view table) {
    // A name kept in the row comes first, since an alliance that dissolves can't be looked up
    // later. Other names are read when the log is shown, so they are the present ones.
    if (entry.contains(who + "_name")) return json::value(text(entry, who + "_name"));
    const Record* record = world.find(table, whole(entry, who + "_id"));
    return record ? json::value(text(*record, "name")) : nullptr;
}

Record logEntry(World& world, const Record& row, std::string_view log) {
    Record entry{{"id", whole(row, "id")},
                 {"type", text(row, "type")},
                 {"event_at", whole(row, "event_at")},
                 {"alliance_id", whole(row, "alliance_id")},
                 {"alliance_name", nameFor(world, row, "alliance", "alliances")},
                 {"town_id", whole(row, "town_id")},
                 {"town_name", nameFor(world, row, "town", "towns")},
                 {"player_id", whole(row, "player_id")}};
    // The client's names for the same members differ from log to log. "other_player_id" of a row
    // is sent as "other_id" in events, but under its own name in conquests.
    entry[log == "events" ? "actor_name" : "player_name"] = nameFor(world, row, "player", "players");
    if (log == "pacts") {
        entry["other_alliance_id"] = whole(row, "other_alliance_id");
        entry["other_alliance_name"] = nameFor(world, row, "other_alliance", "alliances");
    } else {
        const std::string other = log == "events" ? "other" : "other_player";
        entry[other + "_id"] = whole(row, "other_player_id");
        entry[other + "_name"] = nameFor(world, row, "other_player", "players");
    }
    return entry;
}

Record newestIn(const Visit& visit, std::string_view log) {
    constexpr std::size_t shown = 25;
    const Id own = whole(ownAlliance(visit), "id");
    std::vector<const Record*> rows;
    // Without an "owner_id" the row belongs to its "alliance_id". A pact that 1 makes with 2 has
    // two rows, both with "alliance_id" 1, and the "owner_id" decides which of the two logs shows
    // which.
    for (const auto& [id, row] : visit.world.table("alliance_log"))
        if (text(row, "log") == log && whole(row, "owner_id", whole(row, "alliance_id")) == own) rows.push_back(&row);
    // Together with the stable sort, this puts the later of two rows with the same moment first: 8
    // before 7.
    std::ranges::reverse(rows);
    std::ranges::stable_sort(rows, std::greater(), [](const Record* row) { return whole(*row, "event_at"); });

    json::array entries;
    for (std::size_t i = 0; i < std::min(shown, rows.size()); ++i)
        entries.push_back(logEntry(visit.world, *rows[i], log));
    // The total counts all rows found: with 40 there are 25 entries and a total of 40.
    return {{"log_entries", entries}, {"elements_total", rows.size()}};
}

json::value overview(const Visit& visit) {
    // For a player without an alliance, ownAlliance throws here, before any log is read.
    const std::string announcement = text(ownAlliance(visit), "announcement");
    return {{"alliance_events", newestIn(visit, "events")},
            {"conquest_events", newestIn(visit, "conquests")},
            {"pact_events", newestIn(visit, "pacts")},
            {"announcement", announcement.empty() ? json::value() : json::value(announcement)}};
}

json::value eventLog(const Visit& visit) { return newestIn(visit, "events"); }
json::value conquestLog(const Visit& visit) { return newestIn(visit, "conquests"); }
json::value pactLog(const Visit& visit) { return newestIn(visit, "pacts"); }

std::string logAnswer(const std::string& names) {
    return "log_entries[](id:int, type:text, event_at:int, alliance_id:int, alliance_name:text|null, town_id:int, "
           "town_name:text|null, player_id:int, " +
           names + "), elements_total:int";
}
// These must stand above logCalls, which keeps pointers to their characters, and the last is put
// together from the first three. Within a source file such objects are set up in the order of
// their definitions.
const std::string eventsAnswer = logAnswer("other_id:int, other_name:text|null, actor_name:text|null"),
                  conquestsAnswer =
                      logAnswer("other_player_id:int, other_player_name:text|null, player_name:text|null"),
                  pactsAnswer =
                      logAnswer("other_alliance_id:int, other_alliance_name:text|null, player_name:text|null"),
                  overviewAnswer = "alliance_events(" + eventsAnswer + "), conquest_events(" + conquestsAnswer +
                                   "), pact_events(" + pactsAnswer + "), announcement:text|null";

const Call<Visit> logCalls[] = {
    {"ApiAlliance.getAllianceOverview", "params[]:any", overviewAnswer.c_str(), overview},
    {"ApiAlliance.getEvents", "offset:int=0", eventsAnswer.c_str(), eventLog},
    {"ApiAlliance.getConquests", "offset:int=0", conquestsAnswer.c_str(), conquestLog},
    {"ApiAlliance.getPactEvents", "offset:int=0", pactsAnswer.c_str(), pactLog},
};

}  // namespace

// Writes no "owner_id", so only the alliance itself sees the event. An `other` of 0 means that
// nobody else is concerned.
void logEvent(World& world, Id alliance, std::string_view type, Id actor, Id other) {
    enterInLog(world, "events",
               {{"alliance_id", alliance}, {"type", type}, {"player_id", actor}, {"other_player_id", other}});
}

void logPact(World& world, Id alliance, std::string_view type, Id actor, Id otherAlliance) {
    // Two rows that differ only in their owner, so each alliance keeps its own.
    for (const Id owner : {alliance, otherAlliance})
        enterInLog(world, "pacts",
                   {{"owner_id", owner},
                    {"alliance_id", alliance},
                    {"type", type},
                    {"player_id", actor},
                    {"other_alliance_id", otherAlliance}});
}

// Here the partner is the "alliance_id", which puts the row into its log. The name is stored
// because dissolveAlliance erases the alliance soon after.
void logDissolving(World& world, const Record& alliance, Id partner) {
    enterInLog(world, "pacts",
               {{"alliance_id", partner},
                {"type", "automatic_dissolve"},
                {"other_alliance_id", whole(alliance, "id")},
                {"other_alliance_name", text(alliance, "name")}});
}

void logConquest(World& world, Id town, Id winner, Id loser) {
    // Writes one side's view. The alliance is the one the player has at this moment, so a later
    // change of alliance doesn't move the entry. A player without one leaves no trace.
    const auto note = [&](const char* type, Id actor, Id other) {
        const Record* player = world.find("players", actor);
        const Record* alliance = player ? allianceOf(world, *player) : nullptr;
        if (!alliance) return;
        enterInLog(world, "conquests",
                   {{"alliance_id", whole(*alliance, "id")},
                    {"type", type},
                    {"player_id", actor},
                    {"other_player_id", other},
                    {"town_id", town}});
    };
    // If 3 takes a town from 8, the first entry has 3 as its player and 8 as the other, and the
    // second has them the other way round.
    note("takeover_town", winner, loser);
    note("lose_town", loser, winner);
}

extern const Feature allianceLogFeature{.calls = logCalls};

}  // namespace korvadia::practice
