/*
 * Covers the ways to exchange goods: a trade with a neighbour's town, offers on the market, the
 * exchange for gold and the merchant. Each test stocks what its calls need, and ids or codes from
 * one answer go into the next call.
 */
#include "practice/Town.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTrades) {
    ask("ApiTownInfo.getTrading", {{"target_id", neighbour}});
    ask("ApiTownInfo.trade", {{"target_id", neighbour}, {"wood", 1}, {"iron", 0}, {"stone", 0}});
    // Takes the trade's id from the world's table, since the answer to the trade isn't used.
    ask("ApiTrade.cancel", {{"id", firstOf("trades")}});
}

TEST_F(EveryCall, OfTheMarket) {
    change([&](World& world, Record& player) {
        // Raises the market before its first call, as the town must be able to accept and create
        // offers.
        setLevel(*world.find("towns", town), "market", 5);
        player["gold"] = 100;
    });
    const Json offers = ask("ApiBuildingMarket.getData", {{"offset", 0},
                                                          {"limit", 25},
                                                          {"max_ratio", 3},
                                                          {"max_delivery_time", 0},
                                                          {"offer_type", "all"},
                                                          {"demand_type", "all_but_gold"}});
    // Needs at least one offer in the list just read, although the test itself has added none.
    ask("ApiBuildingMarket.acceptOffer", {{"offer_id", offers["offers_array"].at(0)["id"].integer()}, {"amount", 100}});
    ask("ApiBuildingMarket.createOffer", {{"offer", 100},
                                          {"offer_type", "wood"},
                                          {"demand", 100},
                                          {"demand_type", "iron"},
                                          {"max_delivery_time", 3600},
                                          {"visibility", 0}});
    const Json own = ask("ApiBuildingMarket.getOwnOffers", {{"offset", 0}, {"all_towns", true}, {"limit", 25}});
    // Only the offer created above is the town's own, so the first entry is the one to delete.
    ask("ApiBuildingMarket.deleteOffers", {{"offer_ids", {own["offers_array"].at(0)["id"].integer()}}});

    ask("ApiPremiumExchange.read");
    const Json offer = ask("ApiPremiumExchange.requestOffer",
                           {{"type", "buy"}, {"gold", 18}, {"wood", 500}, {"offer_source", "main"}});
    // Confirms what requestOffer has proposed. The mac must come from that answer and the amounts
    // must be the same, but here they go out as text: 18 becomes "18" and 500 becomes "500".
    ask("ApiPremiumExchange.confirmOffer",
        {{"type", "buy"}, {"gold", "18"}, {"mac", offer["mac"].text()}, {"offer_source", "main"}, {"wood", "500"}});
}

TEST_F(EveryCall, OfTheMerchant) {
    change([&](World& world, Record& player) {
        // Replaces the town's whole stock, so the merchant's trades begin from 1200 of each
        // resource whatever the world had before.
        player["gold"] = 100;
        (*world.find("towns", town))["resources"] = {{"wood", 1200}, {"stone", 1200}, {"iron", 1200}};
    });
    ask("ApiPhoenicianSalesman.getData");
    ask("ApiPhoenicianSalesman.callForGoldAndReturnData");
    ask("ApiPhoenicianSalesman.tradeResources", {{"resource_name", "wood"}, {"resource_amount", 10}});
    ask("ApiPhoenicianSalesman.tradeUnits", {{"unit_name", "hoplite"}, {"unit_amount", 1}});
    // Sends the merchant on only after both trades, which need him there.
    ask("ApiPhoenicianSalesman.moveOnAndReturnData");
}

}  // namespace
}  // namespace korvadia::practice
