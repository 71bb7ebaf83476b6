#pragma once

#include "practice/features/olympus/Olympus.h"

// Functions that the files of this folder share.
namespace korvadia::practice {

constexpr Seconds holdTime = 5 * day, jumpTime = 3 * day;

std::string stageOf(World& world);
Seconds beginningOf(World& world, const Record& temple);  // of the stage in which temples of this size can be conquered
Seconds nextStageAt(World& world);                        // Due::never after the last stage
Seconds nextJumpAt(World& world);                         // 0 before Olympus has appeared
void raiseTemples(World& world);

void endHolding(World& world, Record& temple);  // notes how long the present alliance has held Olympus
void keepContestUp(World& world);               // makes the changes that are due by the world's age

}  // namespace korvadia::practice
