#pragma once

#include "practice/World.h"

// The table "quests" has {"player_id", "quest": "BuildIronerQuest", "state": "satisfied", "read"}. Without a state the
// quest is running. A file may write any quest, with other "amounts" than usual, one for each task, and with another
// "reward". With the setting "quests" players get one quest after the other, and "closed_quests" lists those that are
// over.
namespace korvadia::practice {

struct Visit;

bool isGuided(const Visit& visit);  // whether the player has quests of the guide that aren't over
// Ends a quest with success, and returns whether it was running. The player hears of it after the next call.
bool fulfilQuest(World& world, Id player, std::string_view quest);

}  // namespace korvadia::practice
