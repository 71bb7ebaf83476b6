#include "playtest/Visit.h"

namespace korvadia {

void visitMarket(Visits& visits) {
    const auto look = [&](std::string name, std::string way) {
        visits.push_back({.name = std::move(name), .world = "empire", .way = std::move(way) + "\n rest"});
    };
    for (const std::string tab :
         {"MarketPremiumExchange", "MarketOffersByOthers", "MarketOwnOffers", "MarketCreateOfferScreen"}) {
        const std::string view = tab.ends_with("Screen") ? tab : tab + "Screen";
        look(view, "open MarketTabScreen\n tap #" + tab);
    }
    look("MarketPremiumExchangeScreen.selling", "open MarketPremiumExchangeScreen\n tap #flip");
    look("OfferByOthersDetailScreen", "open MarketOffersByOthersScreen\n tap #offer");
    look("FilterOfferDetailScreen", "open MarketOffersByOthersScreen\n tap #filters");
    look("OwnOfferDetailScreen", "open MarketOwnOffersScreen\n tap #offer");
    look("PhoenicianTraderDetailScreen", "open PhoenicianTraderScreen\n tap #offer");
    // A town without a marketplace.
    visits.push_back({.name = "MarketTabScreen.missing", .world = "empire", .then = "town 3\n rest"});
}

}  // namespace korvadia
