/*
 * Gives the client the gold prices and the player's ledger with its initial data.
 */
#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {

namespace {

void goldData(const Visit& visit, Record& data) {
    // The keys are texts, since JSON objects have no numbers as keys. The same prices serve all
    // four kinds below.
    Record prices;
    for (const InstantPrice& price : instantPrices) prices[std::to_string(price.left)] = price.gold;
    // A reference into `data`; with a copy the costs would be lost.
    Record& costs = part(part(data, "data_premium_features"), "reduction_costs");
    for (const GoldPrice& price : goldPrices) costs[price.service] = price.gold;
    data["player_ledger"] = ledgerRecord(visit.player);
    data["player_bought_gold"] = flag(visit.player, "has_bought_gold");
    if (has(visit.world, "instant_buy"))
        data["data_instant_buy"] = {
            {"prices", {{"building", prices}, {"hero", prices}, {"research", prices}, {"unit", prices}}}};
}

}  // namespace

extern const Feature goldFeature{.initialData = goldData};

}  // namespace korvadia::practice
