#pragma once

#include "practice/World.h"

// A settler's town is no more than a name and its "points" until somebody needs more. A world's file may write such
// towns into the table "other_towns"; one without a "player_id" is a ghost town.
namespace korvadia::practice {

// Fills a new world with the towns of others. Its setting "weak_islands" says on how many of the first, where newcomers
// land, they are easy prey.
void settleOthers(World& world, int towns);

// Gives it the "buildings", "resources", "hidden_iron" and "units" that go with its points, where it has none written.
// Any other town stays as it is.
Record& furnish(World& world, Record& town);

}  // namespace korvadia::practice
