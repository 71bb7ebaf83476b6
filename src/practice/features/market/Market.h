#pragma once

#include <vector>

#include "practice/Feature.h"

// What the calls of this folder share.
namespace korvadia::practice {

constexpr int leastOffer = 100, largestOffer = 10000, worstOffer = 3;  // 3: no offer is worse than 3:1 or 1:3
constexpr int marketForGold = 3, marketForExchange = 5;                // levels

bool isWithGold(const Record& offer);
bool mayTradeGold(const Visit& visit, int market);  // from that level on
Seconds exchangeTime(const World& world);

// Those of his ocean's exchange, as they stand among the players' offers.
std::vector<Record> exchangeOffers(const Visit& visit);
Record exchangeRules();  // its "constants"

}  // namespace korvadia::practice
