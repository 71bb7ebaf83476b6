#pragma once

#include "messages/NavigationObject.h"
#include "models/trade/MarketOfferData.h"

namespace korvadia {

// Names the offer that a pop-up shows.
struct MarketOfferByOthersNavigationTarget : NavigationTarget {
    Ref<MarketForeignOfferData> foreignOffer;
};

struct OwnMarketOfferNavigationTarget : NavigationTarget {
    Ref<MarketOwnOfferData> ownOfferData;
};

}  // namespace korvadia
