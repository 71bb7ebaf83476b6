/*
 * Reads the trading rules of a world from its initial data into the fields of DataMarket.
 */
#include "models/trade/DataMarket.h"

namespace korvadia {

void DataMarket::initialize(Json initialData) {
    const Json constants = initialData["constants"];
    // Data without constants changes nothing, so the values read earlier remain.
    if (!constants) return;
    const Json market = constants["market"], exchange = market["premium_exchange"];
    maxTradeRatio = market["max_exchange_ratio"].integer();
    maxResourcesTradeAmount = market["max_resources_for_trade"].integer();
    minResourcesTradeAmount = market["min_trading_sum"].integer();
    premiumExchangeTradeDuration = market["premium_exchange_trade_duration"].integer();
    neededMarketLevelForPremiumExchange = market["needed_market_level_for_premium_exchange"].integer();
    // The values are assigned by position, so their order must match the fields of
    // PremiumExchangeConsts. A price constant that is not told becomes 0.
    premiumExchange = {exchange["tax_rate"].number(0), exchange["resource_base_price"].number(0),
                       exchange["stock_size_modifier"].number(0), exchange["resource_price_elasticity"].number(0)};
}

}  // namespace korvadia
