#pragma once

#include "messages/NavigationObject.h"
#include "models/trade/MarketOfferData.h"

namespace korvadia {

// The offer that a pop-up shows.
struct MarketOfferByOthersNavigationTarget : NavigationTarget {
    Ref<MarketForeignOfferData> foreignOffer;
};

struct OwnMarketOfferNavigationTarget : NavigationTarget {
    Ref<MarketOwnOfferData> ownOfferData;
};

}  // namespace korvadia
