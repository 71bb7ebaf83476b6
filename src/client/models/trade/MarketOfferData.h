#pragma once

#include <limits>
#include <string>

#include "core/Json.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// An offer on the marketplace: what a player gives, and what he wants for it.
struct MarketOfferData : AbstractItemRendererVO {
    static constexpr std::string_view GOLD = "gold";
    bool get_isGoldTrade() const { return offerType == GOLD || demandType == GOLD; }

    int id = 0;
    std::string offerType;
    int offerAmount = 0;
    std::string demandType;
    int demandAmount = 0;
    double tradeRatio = std::numeric_limits<double>::quiet_NaN();  // how much the player pays for one unit that he gets
    int maxDeliverySeconds = 0;                                    // this and the next are only set for a new offer
    int visibilityIndex = 0;

protected:
    void readTerms(Json raw);
};

// An offer of another player.
struct MarketForeignOfferData : MarketOfferData {
    static Ref<MarketForeignOfferData> parse(Json raw);
    bool get_isFromExchange() const { return flagType == "premium_exchange"; }

    std::string playerName;
    std::string duration;  // hours:minutes:seconds
    std::string flagType;
};

// One of the player's own offers.
struct MarketOwnOfferData : MarketOfferData {
    static Ref<MarketOwnOfferData> parse(Json raw);

    int townId = 0;
    std::string createdAt;
    int createdAtSeconds = 0;
    int visibleFor = 0;
    std::string maxDeliveryTime;
};

// The player's acceptance of an offer, or of a part of it.
struct AcceptOfferData {
    int offerId = 0;
    std::string paidResourceType;
    int paidAmount = 0;
    std::string boughtType;
    int boughtAmount = 0;
};

}  // namespace korvadia
