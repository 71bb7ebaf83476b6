#pragma once

#include "practice/World.h"

// All rankings have one order: by points, and among equals the lower id first.
namespace korvadia::practice {

// Fights count the people of the units that one's towns have killed ("battles"). Towns that are only "points" have
// fought as much as these let expect.
enum class Merit { Points, Attacks, Defence, Fights, Towns, Members };

constexpr int allSeas = -1;

// Those with a town in this ocean, with all their points. An alliance has what its members have.
const Ranking& playersByMerit(World& world, Merit merit = Merit::Points, int sea = allSeas);
const Ranking& alliancesByMerit(World& world, Merit merit = Merit::Points, int sea = allSeas);

std::int64_t pointsIn(const Ranking& ranking, Id id);
std::int64_t rankIn(const Ranking& ranking, Id id);  // from 1; 0: he is not there

}  // namespace korvadia::practice
