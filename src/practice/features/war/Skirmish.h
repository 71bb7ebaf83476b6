#pragma once

#include "practice/features/war/Troops.h"

namespace korvadia::practice {

// A fight outside of towns.
struct Skirmish {
    Id attack;
    Troops defenders;
    Outcome outcome;
    Odds odds = {};
    std::int64_t points = 0;  // the attacker's battle points
    std::string does = {};    // for the report's subject, such as "attacks the bandits"
    std::string where = {};
    Record raw = {};  // further contents of the report
};

// Reports the fight to the attacker, and sends the survivors home.
void endSkirmish(World& world, Skirmish skirmish);

}  // namespace korvadia::practice
