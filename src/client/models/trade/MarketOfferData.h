#pragma once

#include <limits>
#include <string>

#include "core/Ref.h"

namespace korvadia {

// What somebody gives on the marketplace, and what he asks for.
struct MarketOfferData : Counted {
    static constexpr std::string_view GOLD = "gold";
    bool get_isGoldTrade() const { return offerType == GOLD || demandType == GOLD; }

    int id = 0;
    std::string offerType;
    int offerAmount = 0;
    std::string demandType;
    int demandAmount = 0;
    double tradeRatio = std::numeric_limits<double>::quiet_NaN();   // what is paid for one
    double maxDistance = std::numeric_limits<double>::quiet_NaN();  // of a new offer: the longest delivery, in seconds
    int visibilityIndex = 0;                                        // of a new offer
};

}  // namespace korvadia
