#pragma once

#include "practice/World.h"

// All rankings have the same order: by points, and with equal points by id.
namespace korvadia::practice {

// Attacks, Defence and Fights count the people of the units that a player's towns have killed ("battles"). For
// settlers' towns, which have only "points", a fitting number is assumed.
enum class Merit { Points, Attacks, Defence, Fights, Towns, Members };

constexpr int allSeas = -1;

// With an ocean, these rank only players who have a town there, but with all their points. An alliance has the sum of
// its members.
const Ranking& playersByMerit(World& world, Merit merit = Merit::Points, int sea = allSeas);
const Ranking& alliancesByMerit(World& world, Merit merit = Merit::Points, int sea = allSeas);

std::int64_t pointsIn(const Ranking& ranking, Id id);
std::int64_t rankIn(const Ranking& ranking, Id id);  // counted from 1; 0: not in the ranking

}  // namespace korvadia::practice
