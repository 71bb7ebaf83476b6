#pragma once

#include <filesystem>

#include "practice/World.h"

// What a person may write in a world's file, who knows neither its ids nor the day on which it is played.
namespace korvadia::practice {

// What stands beside "newcomer", "accounts", "worlds" and "any_world" is said of the newcomer.
Record stateFrom(std::string_view written);

// In a file, or in a folder of them. Each says something else: a list, a number or a text stands in one of them.
Record stateIn(const std::filesystem::path& path);

// At any depth, "arrival_in": 60 becomes the moment "arrival_at", a minute from now.
void dateWritten(Record& record, Seconds now);

// A player's record may list his "towns", and under "records" what else is his, by table:
//     "records": {"trades": [{"origin_town": 0, "destination_town": 1, "arrival_in": 600, "wood": 100}]}
// Each gets his "player_id", but for orders, units and celebrations, which are their town's. There and in his own
// record, a number under "town" or "…_town" is a place in the list of his towns, and becomes "town_id" or "…_town_id".
// One with "times": 30 is there thirty times. The last of his "reports" tells of the "recent_attacks" that follow them.
void unpackWritten(World& world, Record& player);

}  // namespace korvadia::practice
