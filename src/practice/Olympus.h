#pragma once

#include "practice/World.h"

namespace korvadia::practice {

// A row of the table "temples": {"temple_size", "god", "alliance_id", "protection_ends_at", "buff"}. Those of a stage
// come with it, unless the world has some of that size. Everybody is told.
void tellTemple(World& world, Record& temple);
std::string nameOfTemple(const Record& temple);

// A row of the table "temple_commands": {"alliance_id", "temple_id", "count_attacks", "count_supports"}, and perhaps
// the "arrival_at" of the last of them. The members are told.
void tellTempleCommands(World& world, const Record& commands);

}  // namespace korvadia::practice
