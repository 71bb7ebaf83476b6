/*
 * Puts gold prices, advisors and the ledger into the data a player starts with. goldData is the
 * feature's one hook and answers no calls. It joins fixed tables with two things taken from the
 * visiting player, the "advisors" record and the ledger, and writes only to the data it is given.
 */
#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

struct Advisor {
    const char* id;
    const char* name;
    const char* description;
    const char* bonus;
    const char* amount;
    const char* effect;
};

constexpr Advisor advisors[] = {
    {"curator", "Curator", "He keeps the order books of your towns.", "curator_queue", "+5",
     "Longer construction queue"},
    {"trader", "Trader", "He gets more out of your land.", "trader_bonus", "+30%", "More resources"},
    {"priest", "Priest", "The gods listen to him.", "priest_bonus", "+50%", "More favor"},
    {"commander", "Commander", "He drills your soldiers.", "commander_bonus", "+20%", "Stronger land units"},
    {"captain", "Captain", "He knows every reef.", "captain_naval_units", "+20%", "Stronger ships"},
};

void goldData(const Visit& visit, Record& data) {
    Record prices, features, costs, ends;
    // Object keys in JSON are text, so the number in left is turned into a string. Two prices with
    // the same left would leave only the later one.
    for (const InstantPrice& price : instantPrices) prices[std::to_string(price.left)] = price.gold;
    for (const GoldPrice& price : goldPrices) costs[price.service] = price.gold;
    const Record& active = part(visit.player, "advisors");
    for (const Advisor& advisor : advisors) {
        // The popup text joins effect and amount, as in "Longer construction queue: +5".
        const Record bonus{{"type", advisor.bonus},
                           {"amt", advisor.amount},
                           {"desc_popup_short", advisor.effect},
                           {"desc_popup", std::string(advisor.effect) + ": " + advisor.amount}};
        features[advisor.id] = {{"id", advisor.id}, {"name", advisor.name}, {"description", advisor.description},
                                {"cost", 100},      {"duration", 14},       {"bonus", {{"0", bonus}}}};
        ends[advisor.id] = whole(active, advisor.id);
    }
    // This shares one object with the advisors, so no advisor may have the id "reduction_costs".
    features["reduction_costs"] = costs;
    data["player_ledger"] = ledgerRecord(visit.player);
    data["player_bought_gold"] = false;
    // The four kinds of order get copies of one and the same price table.
    data["data_instant_buy"] = {
        {"prices", {{"building", prices}, {"hero", prices}, {"research", prices}, {"unit", prices}}}};
    data["data_premium_features"] = features;
    data["premium"] = ends;
}

}  // namespace

extern const Feature goldFeature{.initialData = goldData};

}  // namespace korvadia::practice
