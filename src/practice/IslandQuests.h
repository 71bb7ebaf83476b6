#pragma once

#include "practice/World.h"

namespace korvadia::practice {

// A row of the table "island_quests" is a quest with both its sides: {"player_id", "quest": "Crusade", "town_id": of a
// town on its island, "good": "running", "evil": "aborted"}. A side whose state is not named is "viable".
void tellIslandQuest(World& world, const Record& quest);
void dropIslandQuest(World& world, Id quest);

}  // namespace korvadia::practice
