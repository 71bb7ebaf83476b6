/*
 * Builds the marketplace's texts for an offer's ratio and for a market level too low for gold.
 */
#include "models/trade/MarketPlaceHelper.h"

#include <limits>

#include "foundation/texts/StringUtils.h"
#include "foundation/texts/Underscore.h"
#include "models/trade/MarketOfferData.h"

namespace korvadia {

std::string MarketPlaceHelper::createVisibleRatioStringByOffer(const MarketOfferData& offer) {
    // For a gold trade, NaN replaces the ratio, so the formatter never receives the offer's real
    // one.
    return StringUtils::formatRatioWithVariablePositionOfOne(
        offer.get_isGoldTrade() ? std::numeric_limits<double>::quiet_NaN() : offer.tradeRatio);
}

std::string MarketPlaceHelper::get_marketPlaceLevelInsufficentForPremiumExchangeMessage() {
    // Both forms may be alike, as the number is the constant 3 and never 1.
    return _ngettext("Your marketplace must be at least level %s to trade with gold.",
                     "Your marketplace must be at least level %s to trade with gold.",
                     MINIMUM_MARKETPLACE_LEVEL_FOR_PREMIUM_EXCHANGE);
}

}  // namespace korvadia
