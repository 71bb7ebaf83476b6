#pragma once

#include "practice/World.h"

// A row of the table "island_quests" is a quest with both its sides. A file may write any, one for each island:
//     {"quest": "TheLonePilgrim", "town": 1, "good": "aborted", "evil": "running", "done_in": 450}
//
//     "town"          any on its island; or the "island_id"
//     "good", "evil"  "viable", unless the side is named
//     "done_at"       the end of a wait that has begun
//     "missing"       {"wood", "stone", "iron"}: what is yet to be brought
//     "units"         who is left of the enemies
//     "provoked"      they are on their way
//     "name"          in the player's language, once he has chosen a side
// The troops that a quest collects are rows of "units" whose "current_town_id" is the quest. "closed_island_quests"
// lists those that a player is done with; with the setting "quests" he is given the next one at "next_island_quest_at".
namespace korvadia::practice {

const Island& islandOfQuest(World& world, Record& quest);
Record goalAt(World& world, Record& quest);  // of a movement

void tellIslandQuest(World& world, Record& quest);
void dropIslandQuest(World& world, Id quest);
void readIslandQuest(World& world, Id player, std::string_view side);
void reachIslandQuest(World& world, Id movement);  // whose "quest_id" it serves; or its enemies reach a town

}  // namespace korvadia::practice
