#pragma once

#include "practice/World.h"

// A row of the table "island_quests" is a quest with both its sides. A file may write any quest, but only one for each
// island:
//     {"quest": "TheLonePilgrim", "town": 1, "good": "aborted", "evil": "running", "done_in": 450}
//     "town"          any town on the quest's island; or write the "island_id"
//     "good", "evil"  the state of the side; "viable" if it is left out
//     "done_at"       when the wait ends that is running
//     "missing"       {"wood", "stone", "iron"}: what the player still has to bring
//     "units"         the remaining enemies
//     "provoked"      whether enemies are on their way to the player
//     "name"          in the player's language, as soon as a side is chosen
// Troops that a quest collects are rows of "units" whose "current_town_id" is the quest's id. A player's
// "closed_island_quests" are over. With the setting "quests" the player gets the next one at "next_island_quest_at".
namespace korvadia::practice {

const Island& islandOfQuest(World& world, Record& quest);
Record goalAt(World& world, Record& quest);  // the goal for a movement

void tellIslandQuest(World& world, Record& quest);
void dropIslandQuest(World& world, Id quest);
void readIslandQuest(World& world, Id player, std::string_view side);
// call it when a movement has arrived that serves a quest ("quest_id"), or when a quest's enemies have reached a town
void reachIslandQuest(World& world, Id movement);

}  // namespace korvadia::practice
