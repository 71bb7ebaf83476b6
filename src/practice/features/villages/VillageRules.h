#pragma once

#include <span>

#include "practice/World.h"

namespace korvadia::practice {

constexpr double bestRatio = 1.25, worstRatio = 0.5, ratioPerTrade = 0.05;
constexpr int leastTrade = 100;

// The rules for villages with battle points: the "data_farmtowns" that the client gets.
const Record& battlePointRules();
constexpr int claimOptionsForPoints = 4;

// An option of a classic village. `goods` are per level of the village, and `rest` doesn't depend on the world's speed.
// `mood` is what the village loses.
struct ClaimOption {
    Seconds rest;
    int goods, mood;
};
std::span<const ClaimOption> claimOptions(bool hasBooty);
constexpr int classicLevels = 6;
Record classicRules();  // the "data_farmtowns" of classic villages

}  // namespace korvadia::practice
