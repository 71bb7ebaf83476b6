#pragma once

#include "practice/World.h"

// The kind of a world, by its settings. These may have any feature flag, the end game, and "quests" if players are
// given quests:
//     {"heroes_enabled": false, "casual_world": true, "end_game": "world_wonder", "quests": true}
// "untold" lists keys that are left out of the initial data.
namespace korvadia::practice {

std::string endGameOf(World& world);  // "olympus", "world_wonder", "domination" or "none"
Seconds closingOf(World& world);      // the moment "shutdown_at"; Due::never as long as none is known
bool isClosed(World& world);
bool isAtPeace(World& world);  // whether an alliance rules the whole world
bool has(World& world, std::string_view featureFlag);
Record featureFlags(World& world);

}  // namespace korvadia::practice
