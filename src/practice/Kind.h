#pragma once

#include "practice/World.h"

// The kind of a world. Its settings may name any feature flag, the end-game, and that players are given quests:
//     {"heroes_enabled": false, "casual_world": true, "end_game": "world_wonder", "quests": true}
// "untold" lists keys that its initial data lack.
namespace korvadia::practice {

std::string endGameOf(World& world);  // "olympus", "world_wonder", "domination" or "none"
bool isClosed(World& world);          // its "shutdown_at" has come
bool isAtPeace(World& world);         // somebody rules it all
bool has(World& world, std::string_view featureFlag);
Record featureFlags(World& world);

}  // namespace korvadia::practice
