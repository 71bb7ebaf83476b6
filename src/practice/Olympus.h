#pragma once

#include "practice/World.h"

namespace korvadia::practice {

// A row of the table "temples": {"temple_size", "god", "alliance_id", "protection_ends_at", "buff"}; that of Olympus
// also has "held_at", since when its alliance has held it. A file names some, and the world adds those that it lacks.
// Temples and towns share their ids, and much is asked of both: Troops.h.
//     "olympus_holders"  {"alliance_id", "seconds_held"}: who has held Olympus before
Record& furnishTemple(World& world, Record& temple);  // gives it an island, a name, and guards while it is free
void tellTemple(World& world, Record& temple);        // everybody
std::string nameOfTemple(const Record& temple);

// A row of the table "temple_commands": {"alliance_id", "temple_id", "count_attacks", "count_supports"}, and perhaps
// the "arrival_at" of the last of them. The members are told.
void tellTempleCommands(World& world, const Record& commands);

}  // namespace korvadia::practice
