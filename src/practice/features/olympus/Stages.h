#pragma once

#include "practice/features/olympus/Olympus.h"

// What the files of this folder share.
namespace korvadia::practice {

constexpr Seconds holdTime = 5 * day, jumpTime = 3 * day;

std::string stageOf(World& world);
Seconds beginningOf(World& world, const Record& temple);  // of the stage in which such temples are taken
Seconds nextStageAt(World& world);                        // Due::never after the last
Seconds nextJumpAt(World& world);                         // 0 before Olympus stands
void raiseTemples(World& world);

void endHolding(World& world, Record& temple);  // by its alliance
void keepContestUp(World& world);               // what the world's age has brought

}  // namespace korvadia::practice
