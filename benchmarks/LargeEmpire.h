/*
 * Builds the state of a practice world in which a new player owns 200 grown towns, with trades and
 * villages to match. One town is parsed as a pattern and copied for each place in the list, with
 * only its island changed. The trades, villages, heroes and quests name a town by its position in
 * that list, from 0 to 199. The caller serializes the result and loads it into the practice
 * servers.
 */
#pragma once

#include "practice/Record.h"

namespace korvadia::bench {

constexpr int TOWNS = 200;
constexpr int VILLAGES = 6;  // for each town; as many as an island with bandits has

// The state of a world in which every new player has that many grown towns.
inline practice::Record largeEmpire() {
    practice::Record town = practice::recordFrom(R"({"god": "zeus",
        "buildings": {"main": 24, "lumber": 30, "stoner": 30, "ironer": 30, "farm": 40, "storage": 30, "barracks": 20,
            "temple": 20, "market": 20, "docks": 20, "academy": 30, "wall": 20, "hide": 10, "theater": 1, "tower": 1},
        "resources": {"wood": 12000.5, "stone": 9000.25, "iron": 6500.75},
        "researches": {"slinger": true, "archer": true, "hoplite": true, "booty": true, "architecture": true},
        "units": {"sword": 40, "slinger": 250, "archer": 100, "hoplite": 50, "bireme": 30, "big_transporter": 20}})");
    practice::Record state = practice::recordFrom(R"({
        "newcomer": {"gold": 9000, "alliance_id": 1, "advisors": {"curator": {"ends_in": 864000}}, "battle_points": 900,
            "merchant_town": 0, "records": {
                "heroes": [{"type": "atalanta", "home_town": 0}, {"type": "odysseus", "home_town": 1, "cured_in": 9000}],
                "island_quests": [{"quest": "Crusade", "town": 0}, {"quest": "TheLonePilgrim", "town": 1}],
                "artifacts": [{"artifact": "palladion", "level": 2}]}},
        "worlds": {"de1": {"started_in": -15000000, "artifact_levels": true, "casual_world": true}}})");
    // A reference into the state, so whatever the loop adds to the player is part of the record
    // returned below.
    practice::Record& player = practice::part(state, "newcomer");
    for (int i = 0; i < TOWNS; ++i) {
        // The pattern is changed before it is copied: towns 0 to 199 get the islands 1 to 200.
        town["island_id"] = 1 + i;  // so that each town has its own villages
        practice::list(player, "towns").push_back(town);
        practice::Record& records = practice::part(player, "records");
        // The remainder closes the ring, as town 199 sends to town 0. Each town is thus the origin
        // of one trade and the destination of another.
        practice::list(records, "trades")
            .push_back(
                {{"origin_town", i}, {"destination_town", (i + 1) % TOWNS}, {"arrival_in", 9000}, {"wood", 500}});
        for (int number = 0; number < VILLAGES; ++number)
            practice::list(records, "villages")
                .push_back({{"town", i}, {"number", number}, {"level", 3}, {"lootable_in", 600}});
    }
    return state;
}

}  // namespace korvadia::bench
