#pragma once

#include "practice/World.h"

// The table "reservations" has {"town_id", "alliance_id", "player_id"}. Without a player the town is only on the
// alliance's list. Only this alliance and its partners see the row.
namespace korvadia::practice {

// The reservation that the map shows to this player: that of the own alliance comes first. Empty: none.
Record reservationSeenBy(World& world, const Record& player, Id town);

}  // namespace korvadia::practice
