#pragma once

#include "core/Json.h"

namespace korvadia {

// The constants from which the gold exchange calculates its prices.
struct PremiumExchangeConsts {
    double taxRate = 0;
    double resourceBasePrice = 0;
    double stockSizeModifier = 0;
    double resourcePriceElasticity = 0;
};

// The world's rules for trading. They stay until another world has told its own.
struct DataMarket {
    void initialize(Json initialData);

    int maxTradeRatio = 0;
    int maxResourcesTradeAmount = 0;
    int minResourcesTradeAmount = 0;
    int premiumExchangeTradeDuration = 0;  // in seconds
    int neededMarketLevelForPremiumExchange = 0;
    PremiumExchangeConsts premiumExchange;
};

}  // namespace korvadia
