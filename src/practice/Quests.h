#pragma once

#include "practice/World.h"

// The table "quests" has {"player_id", "quest": "BuildIronerQuest", "state": "running", "read"}. A file may write any
// quest in any state, with other "amounts" than usual, one for each task. With the setting "quests" players are given
// more of them, one after the other; "closed_quests" lists those that a player is done with.
namespace korvadia::practice {

bool hasRunningQuest(World& world, Id player, std::string_view quest);

}  // namespace korvadia::practice
