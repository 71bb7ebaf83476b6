#pragma once

#include "practice/World.h"

// Notices about turns of the end game, which the client shows on a screen of their own. They are rows of the table
// "notices", and come at every login until the player has seen them:
//     {"player_id", "notification_type": "olympus_olympus_jumped", "subject", "text"}
// All other members of the row are sent to the player, too.
namespace korvadia::practice {

// to every player who has been in this world
void tellEverybody(World& world, std::string_view kind, const Record& what = {});
std::string linkToAlliance(World& world, Id alliance);  // a link for the "text"

}  // namespace korvadia::practice
