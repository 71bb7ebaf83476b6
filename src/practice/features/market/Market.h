#pragma once

#include <vector>

#include "practice/Feature.h"

// Functions that the calls of this folder share.
namespace korvadia::practice {

// `worstOffer`: no ratio may be worse than 3:1 or 1:3
constexpr int leastOffer = 100, largestOffer = 10000, worstOffer = 3;
constexpr int marketForGold = 3, marketForExchange = 5;  // levels of the marketplace

bool isWithGold(const Record& offer);
bool mayTradeGold(const Visit& visit, int market);  // `market` is the least level of the marketplace
Seconds exchangeTime(const World& world);

// The offers of the gold exchange in the player's ocean, which stand among those of the players.
std::vector<Record> exchangeOffers(const Visit& visit);
Record exchangeRules();  // the "constants" for the client

}  // namespace korvadia::practice
