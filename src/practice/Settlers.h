#pragma once

#include "practice/World.h"

// Settlers are players whom the servers make up. A settler's town is just a name and "points" until somebody needs more
// of it. A world's file may write such towns into the table "other_towns"; without a "player_id" they are ghost towns.
namespace korvadia::practice {

inline bool isSettler(const Record& player) { return !player.contains("logged_in_at"); }

// Adds the settlers and their towns to a new world. The setting "weak_islands" says on how many of the first islands,
// where new players begin, these towns are easy to loot.
void settleOthers(World& world, int towns);

// Gives a settler's town the "buildings", "resources", "hidden_iron" and "units" that fit its points, unless the file
// has written them. Any other town stays unchanged.
Record& furnish(World& world, Record& town);

}  // namespace korvadia::practice
