#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature villageRules{.fixedData = R"json({
"constants": {"farm_towns": {"trade_ratio_bonus": 0.1}},
"data_farmtowns": {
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
        "units": [{"building": "barracks", "level": 1}, {"building": "barracks", "level": 5},
                  {"building": "barracks", "level": 10}, {"building": "barracks", "level": 15}]},
    "data": {"modifiers": {"booty_amount_modifier": 1.2, "booty_time_modifier": 2}, "min_trading_capacity": 100,
             "max_trading_capacity": 3000, "max_resources_per_day": [500, 700, 900], "max_farm_town_level": 3}
}
})json"};

}  // namespace korvadia::practice
