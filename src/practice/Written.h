#pragma once

#include <filesystem>

#include "practice/World.h"

// These functions read what people write in a world's file. They can leave out ids, and write times as seconds from the
// start.
namespace korvadia::practice {

// Members outside of "newcomer", "accounts", "worlds" and "any_world" are added to the newcomer.
Record stateFrom(std::string_view written);

// Reads a file, or joins all files of a folder. A list, number or text may only be in one of the files.
Record stateIn(const std::filesystem::path& path);

// Turns "arrival_in": 60 into the moment "arrival_at", a minute from now, at any depth.
void dateWritten(Record& record, Seconds now);

// A player's record may list "towns", and under "records" further rows of the player, by table:
//     "records": {"trades": [{"origin_town": 0, "destination_town": 1, "arrival_in": 600, "wood": 100}]}
// Each row gets the "player_id", except orders, units and celebrations, which belong to a town. In these rows and in
// the player's record, a number under "town" or "…_town" is an index in the player's "towns", and becomes "town_id" or
// "…_town_id". A row with "times": 30 is added thirty times. "recent_attacks" belong to the last report before them.
void unpackWritten(World& world, Record& player);

}  // namespace korvadia::practice
