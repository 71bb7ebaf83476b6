#pragma once

#include "practice/World.h"

// The table "quests" has {"player_id", "quest": "BuildIronerQuest", "state": "satisfied", "read"}; one without a state
// is running. A file may write any quest, with other "amounts" than usual, one for each task, and another "reward".
// With the setting "quests" players are given more of them, one after the other; "closed_quests" lists those that a
// player is done with.
namespace korvadia::practice {

struct Visit;

bool isGuided(const Visit& visit);  // there are quests of the guide that he has not closed
bool hasRunningQuest(World& world, Id player, std::string_view quest);

}  // namespace korvadia::practice
