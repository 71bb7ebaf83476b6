#pragma once

#include <span>

#include "practice/World.h"

namespace korvadia::practice {

constexpr double bestRatio = 1.25, worstRatio = 0.5, ratioPerTrade = 0.05;
constexpr int leastTrade = 100;

// With battle points, the client and the world go by the same "data_farmtowns".
const Record& battlePointRules();
constexpr int claimOptionsForPoints = 4;

// A classic village gives so much for each of its levels, rests so long by any world's clock, and is vexed.
struct ClaimOption {
    Seconds rest;
    int goods, mood;
};
std::span<const ClaimOption> claimOptions(bool hasBooty);
constexpr int classicLevels = 6;
Record classicRules();  // their "data_farmtowns"

}  // namespace korvadia::practice
