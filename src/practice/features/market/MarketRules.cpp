/*
 * Tells the client the limits and prices of the market and decides who may trade with gold. The
 * numbers come from the constants that the server's own checks use, so that both sides agree.
 */
#include "practice/Kind.h"
#include "practice/Town.h"
#include "practice/features/market/Market.h"
#include "practice/features/market/Trades.h"

namespace korvadia::practice {

namespace {

void marketData(const Visit& visit, Record& data) {
    part(data, "constants")["market"] = {{"max_exchange_ratio", worstOffer},
                                         {"max_resources_for_trade", largestOffer},
                                         {"min_trading_sum", leastOffer},
                                         {"premium_exchange_trade_duration", exchangeTime(visit.world)},
                                         {"needed_market_level_for_premium_exchange", marketForExchange},
                                         {"premium_exchange", exchangeRules()},
                                         {"trade_capacity_per_market_level", capacityPerLevel},
                                         {"trade_capacity_per_market_level_with_office", capacityWithOffice}};
}

}  // namespace

// The world must have the gold exchange, and the marketplace of the present town the given level:
// 3 for players' offers with gold, 5 for the exchange itself.
bool mayTradeGold(const Visit& visit, int market) {
    return has(visit.world, "premium_exchange_active") && levelOf(visit.town(), "market") >= market;
}

extern const Feature marketRules{.initialData = marketData};

}  // namespace korvadia::practice
