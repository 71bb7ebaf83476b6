/*
 * Turns the server's market offers into objects, with readTerms() filling what foreign and own
 * offers have in common before each parse() adds its own fields.
 */
#include "models/trade/MarketOfferData.h"

namespace korvadia {

void MarketOfferData::readTerms(Json raw) {
    id = raw["id"].integer();
    offerType = raw["offer_type"].text();
    offerAmount = raw["offer"].integer();
    demandType = raw["demand_type"].text();
    demandAmount = raw["demand"].integer();
    // Told from the view of whoever accepts the offer, which suits foreign offers as it is.
    tradeRatio = raw["ratio"].number();
}

Ref<MarketForeignOfferData> MarketForeignOfferData::parse(Json raw) {
    auto offer = make<MarketForeignOfferData>();
    offer->readTerms(raw);
    offer->playerName = raw["player_name"].text();
    offer->duration = raw["duration"].text();
    offer->flagType = raw["flag_type"].text();
    return offer;
}

Ref<MarketOwnOfferData> MarketOwnOfferData::parse(Json raw) {
    auto offer = make<MarketOwnOfferData>();
    offer->readTerms(raw);
    // Has to follow readTerms(), which sets the ratio that is inverted here: 0.5 becomes 2.
    offer->tradeRatio = 1 / offer->tradeRatio;  // as the server's ratio is what the others pay
    offer->townId = raw["town_id"].integer();
    offer->createdAt = raw["created_at"].text();
    offer->createdAtSeconds = raw["created_at_seconds"].integer();
    offer->visibleFor = raw["visible_for"].integer();
    offer->maxDeliveryTime = raw["max_delivery_time"].text();
    return offer;
}

}  // namespace korvadia
