#pragma once

#include "practice/World.h"

// The table "reservations" has {"town_id", "alliance_id", "player_id"}; without a player a town is only added to the
// alliance's list. Only that alliance and its partners know of it.
namespace korvadia::practice {

// As the map tells it to this player, that of his own alliance first; empty when he knows of none.
Record reservationSeenBy(World& world, const Record& player, Id town);

}  // namespace korvadia::practice
