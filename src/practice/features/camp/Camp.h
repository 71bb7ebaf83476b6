#pragma once

#include "practice/World.h"

// The state of a player's bandits is "camp" in the player's record: {"level", "cooldown_at"}, after a lost attack also
// the remaining "units", and while a prize waits the "reward": {"power_id", "configuration"}.
namespace korvadia::practice {

void tellCamp(World& world, Record& player);
void attackCamp(World& world, Id movement);  // call it when the movement has reached the camp

}  // namespace korvadia::practice
