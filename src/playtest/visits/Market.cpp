/*
 * Registers the visits to the market's screens, all as scripts of steps and none with a function
 * of its own. Several scripts begin by opening a screen that another visit here reaches, and then
 * go one tap further. Renaming such a visit therefore means changing the scripts that open it by
 * name.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitMarket(Visits& visits) {
    // The world is "empire" unless a third argument names another.
    const auto look = [&](const char* name, const std::string& way, const char* world = "empire") {
        // The closing rest is added here, so the scripts below end with their last action: "town
        // 2\n open MarketTabScreen" becomes "town 2\n open MarketTabScreen\n rest".
        visits.push_back({.name = name, .world = world, .way = way + "\n rest"});
    };
    look("MarketPremiumExchangeScreen", "town 0\n open MarketTabScreen\n tap #MarketPremiumExchange");
    look("MarketPremiumExchangeScreen.selling", "open MarketPremiumExchangeScreen\n tap #flip");
    // Types an amount of 99999 after choosing wood to buy.
    look("MarketPremiumExchangeScreen.ordering", "open MarketPremiumExchangeScreen\n tap #buy-wood\n type \"99999\"");
    look("MarketPremiumExchangeScreen.small", "town 1\n open MarketPremiumExchangeScreen", "grown");
    look("MarketOffersByOthersScreen", "town 0\n open MarketTabScreen\n tap #MarketOffersByOthers");
    look("OfferByOthersDetailScreen", "open MarketOffersByOthersScreen\n tap #offer");
    look("FilterOfferDetailScreen", "open MarketOffersByOthersScreen\n tap #filters");
    look("MarketOwnOffersScreen", "town 0\n open MarketTabScreen\n tap #MarketOwnOffers", "grown");
    look("MarketOwnOffersScreen.editing", "open MarketOwnOffersScreen\n tap #edit", "grown");
    look("OwnOfferDetailScreen", "open MarketOwnOffersScreen\n tap #offer", "grown");
    look("MarketCreateOfferScreen", "town 0\n open MarketTabScreen\n tap #MarketCreateOfferScreen");
    look("MarketTabScreen.missing", "town 2\n open MarketTabScreen");
    look("MarketTabScreen.needs", "town 4\n open MarketTabScreen", "grown");
    look("PhoenicianTraderDetailScreen", "town 0\n open PhoenicianTraderScreen\n tap #offer");
    look("PhoenicianTraderScreen.away", "open PhoenicianTraderScreen", "war");
}

}  // namespace korvadia
