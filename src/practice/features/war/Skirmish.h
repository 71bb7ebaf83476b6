#pragma once

#include "practice/features/war/Troops.h"

namespace korvadia::practice {

// A fight where there is no town.
struct Skirmish {
    Id attack;
    Troops defenders;
    Outcome outcome;
    Odds odds = {};
    std::int64_t points = 0;  // for the attacker
    std::string does = {};    // "attacks the bandits"
    std::string where = {};
    Record raw = {};  // what its report says besides
};

// It has been fought: the attacker hears of it, and whoever is left goes home.
void endSkirmish(World& world, Skirmish skirmish);

}  // namespace korvadia::practice
