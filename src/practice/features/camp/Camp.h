#pragma once

#include "practice/World.h"

// A player's bandits are "camp" in his record: {"level", "cooldown_at"}, after a lost attack the "units" who are left,
// and while a prize waits the "reward": {"power_id", "configuration"}.
namespace korvadia::practice {

void tellCamp(World& world, Record& player);
void attackCamp(World& world, Id movement);  // which has arrived there

}  // namespace korvadia::practice
