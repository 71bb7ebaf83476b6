/*
 * Holds the fixed numbers for both kinds of village and shapes them for the client. Classic
 * villages have a table of options, from which classicRules works out the goods per level. The
 * rules with battle points stand as JSON, which goes to the client and is also read here on the
 * server, as in goodsPerDay.
 */
#include "practice/features/villages/VillageRules.h"

#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

constexpr const char* battlePointData = R"json({
    "unlock_costs": [5, 10, 20, 40, 80, 160],
    "units_to_claim": {"1": {"sword": 2, "slinger": 1}, "2": {"sword": 3, "slinger": 2}, "3": {"sword": 5, "slinger": 3}},
    "unit_time_values": {"sword": 600, "slinger": 900},
    "claim_values": [[10, 25, 40, 70], [15, 35, 60, 105], [20, 50, 85, 145]],
    "time_values": [600, 1800, 3600, 7200],
    "claim_values_booty": [[12, 30, 48, 84], [18, 42, 72, 126], [24, 60, 102, 174]],
    "time_values_booty": [900, 2700, 5400, 10800],
    "option_requirements": {
        "resources": [{"building": "storage", "level": 1}, {"building": "storage", "level": 5},
                      {"building": "storage", "level": 10}, {"building": "storage", "level": 15}],
        "units": [{"building": "farm", "level": 1}, {"building": "farm", "level": 5},
                  {"building": "farm", "level": 10}, {"building": "farm", "level": 15}]},
    "data": {"modifiers": {"booty_amount_modifier": 1.2, "booty_time_modifier": 2}, "min_trading_capacity": 100,
             "max_trading_capacity": 3000, "max_resources_per_day": [500, 700, 900], "max_farm_town_level": 3}
})json";

// The first row of options is open without booty, and the second row needs it, so claimOptions can
// cut the list by length alone. New options must keep this order.
constexpr std::size_t withoutBooty = 4;
constexpr ClaimOption classicOptions[] = {{300, 20, 1}, {1200, 50, 2}, {5400, 100, 4},  {14400, 200, 8},
                                          {600, 35, 1}, {2400, 85, 2}, {10800, 170, 4}, {28800, 340, 8}};

}  // namespace

const Record& battlePointRules() {
    // Parsed at the first call and then kept, so the reference stays valid for later callers.
    static const Record rules = recordFrom(battlePointData);
    return rules;
}

std::span<const ClaimOption> claimOptions(bool hasBooty) {
    return std::span(classicOptions).first(hasBooty ? std::size(classicOptions) : withoutBooty);
}

Record classicRules() {
    json::array times, moods, levels;
    for (const ClaimOption& option : classicOptions) {
        times.push_back(option.rest);
        moods.push_back(option.mood);
    }
    for (int level = 1; level <= classicLevels; ++level) {
        json::array& goods = levels.emplace_back(json::array()).get_array();
        // Goods grow with the level: the first option gives 20 at level 1 and 60 at level 3.
        for (const ClaimOption& option : classicOptions) goods.push_back(level * option.goods);
    }
    return {{"time_values", times}, {"mood_modification", moods}, {"claim_values", levels}};
}

extern const Feature villageRules{.fixedData = R"({"constants": {"farm_towns": {"trade_ratio_bonus": 0.1}}})"};

}  // namespace korvadia::practice
