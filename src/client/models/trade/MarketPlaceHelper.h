#pragma once

#include <string>

namespace korvadia {

struct MarketOfferData;

struct MarketPlaceHelper {
    static constexpr int MINIMUM_MARKETPLACE_LEVEL_FOR_PREMIUM_EXCHANGE = 3;

    static double getSliderStepByMaximum(double maximum) { return maximum > 1000 ? 100 : maximum > 200 ? 50 : 10; }
    // These return the two sides of a ratio, one of which is 1.
    static double getLeftRatioNumber(double ratio) { return ratio < 1 ? 1 / ratio : 1; }
    static double getRightRatioNumber(double ratio) { return ratio < 1 ? 1 : ratio; }
    static std::string createVisibleRatioStringByOffer(const MarketOfferData& offer);
    static std::string get_marketPlaceLevelInsufficentForPremiumExchangeMessage();
};

}  // namespace korvadia
