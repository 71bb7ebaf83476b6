/*
 * Registers visits to the lists of movements and commands, and to the details behind single rows.
 * The world "war" is used as it stands, while "truce" is either left unchanged for an empty list
 * or filled with the records written here as JSON. The detail visits open the list and tap a row
 * by its text, so that text has to appear in the list of the chosen world.
 */
#include "playtest/Visit.h"

namespace korvadia {

// Together with the movements of the world "war", these give every kind of row.
constexpr const char* RARER_COMMANDS = R"({"records": {
    "movements": [
        {"type": "attack", "origin_town": 0, "target_kind": "camp", "target_name": "Camp", "started_in": 0,
         "arrival_in": 900, "units": {"sword": 5}},
        {"type": "attack", "origin_town": 0, "target_kind": "village", "started_in": 0, "arrival_in": 1200,
         "target_name": "Hierapytna Lyttia Knossia Kydonia", "units": {"sword": 5}},
        {"type": "colonization", "origin_town": 0, "island_id": 5, "place": 5, "arrival_in": 2000,
         "units": {"colonize_ship": 1}},
        {"type": "colonization", "origin_town": 0, "island_id": 5, "place": 6, "arrival_in": -60, "founded_in": 95000,
         "units": {"colonize_ship": 1}}],
    "takeovers": [
        {"type": "revolt", "origin_town": 0, "target_town_id": 813, "started_in": 1500, "finished_in": 8700},
        {"type": "revolt", "origin_town_id": 813, "target_town": 0, "started_in": -1500, "finished_in": 1800}]}})";

// The `report_id` of the movement must equal the `id` of the report above it, here 950, or the two
// are no longer tied together. The booty is 200 wood and 200 stone, 400 in all.
constexpr const char* ATTACK_WITH_ALL_IT_CAN_CARRY = R"({"records": {
    "reports": [{"id": 950, "type": "fight", "subject": "Sparta attacks Ilion", "created_in": -1500}],
    "movements": [
        {"type": "attack", "returning": true, "origin_town": 0, "target_town_id": 813, "arrival_in": 1500,
         "units": {"hoplite": 60}, "booty": {"wood": 200, "stone": 200}, "report_id": 950, "power_id": "fair_wind"}]}})";

// Town 816 ties the three records together. The siege began 3600 seconds ago and ends in 10800, so
// it lasts 14400 seconds and a quarter of it is over. The support comes after 2400 seconds and the
// attack after 5400, both before the siege ends.
constexpr const char* SIEGE_WITH_VISITORS = R"({"records": {
    "takeovers": [{"type": "attack_takeover", "origin_town": 0, "target_town_id": 816, "started_in": -3600,
                   "finished_in": 10800, "units": {"hoplite": 80, "big_transporter": 4, "colonize_ship": 1}}],
    "movements": [
        {"type": "support", "origin_town": 1, "target_town_id": 816, "arrival_in": 2400, "units": {"sword": 40}},
        {"type": "attack", "origin_town_id": 813, "target_town_id": 816, "arrival_in": 5400, "units": {"sword": 9}}]}})";

void visitMovements(Visits& visits) {
    // The names are strings and not plain literals, so that the endings can be added with `+`.
    for (const std::string list : {"ActivitiesMovementScreen", "CommandOverviewScreen"}) {
        visits.push_back({.name = list, .world = "war"});
        visits.push_back({.name = list + ".rare", .world = "truce", .changes = RARER_COMMANDS});
        // The same world as for the rare rows, but without their records.
        visits.push_back({.name = list + ".empty", .world = "truce"});
    }
    visits.push_back({.name = "CommandOverviewScreen.filtered", .world = "war", .then = "tap #Filter.support\n rest"});
    visits.push_back({.name = "PremiumOverviewHolder", .world = "war"});
    // An end one second in the past makes the curator's time run out before the visit begins.
    visits.push_back({.name = "PremiumOverviewHolder.noCurator",
                      .world = "truce",
                      .changes = R"({"advisors": {"curator": {"ends_in": -1}}})"});

    // The world follows from `changes`: its first character decides, so an empty text means "war"
    // and any other means "truce". It must not be null, because it is read here.
    const auto detail = [&](const char* name, const std::string& row, const char* changes = "") {
        visits.push_back({.name = name,
                          .world = *changes ? "truce" : "war",
                          .changes = changes,
                          .way = "open ActivitiesMovementScreen\n tap \"" + row + "\""});
    };
    detail("ActivityStandardDetailScreen", "Aiaia");
    // The changes put this visit into "truce", so its row comes from the records above and not
    // from "war".
    detail("ActivityStandardDetailScreen.booty", "Ilion", ATTACK_WITH_ALL_IT_CAN_CARRY);
    detail("ActivityTakeoverDetailScreen", "Helike", SIEGE_WITH_VISITORS);
}

}  // namespace korvadia
