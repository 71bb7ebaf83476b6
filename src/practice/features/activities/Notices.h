#pragma once

#include "practice/World.h"

// Turns of a world that a player is told of on a screen of their own. They are rows of the table "notices", and each
// comes at every login until he has seen it:
//     {"player_id", "notification_type": "olympus_olympus_jumped", "subject", "text"}
// What else the row holds goes to him as well.
namespace korvadia::practice {

void tellEverybody(World& world, std::string_view kind, const Record& what = {});  // all who play here
std::string linkToAlliance(World& world, Id alliance);                             // for a "text"

}  // namespace korvadia::practice
