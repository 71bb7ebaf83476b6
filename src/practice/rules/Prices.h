#pragma once

#include "practice/Record.h"

// The prices in gold.
namespace korvadia::practice {

struct GoldPrice {
    const char* service;
    int gold;
};

constexpr GoldPrice goldPrices[] = {
    {"finish_building_order", 20},
    {"finish_research_order", 20},
    {"celebrate_games", 50},
    {"immediate_call_phoenician_salesman", 30},
    {"buy_vacation_days", 50},
    {"unit_order_build_time_reduction", 20},
    {"extend_power", 20},
    {"exchange_island_quest", 20},
    {"build_cost_reduction", 20},
    {"heroes_rotate_offer_costs", 20},
    {"heroes_halve_cure_time_costs", 20},
    {"heroes_open_slot_costs", 100},
};

// The price of an advisor, the days for that, and the days of the free trial during the advisor's quest.
constexpr int advisorPrice = 100, advisorDays = 14, trialDays = 3;

// The price to finish something at once, by the time that is left.
constexpr struct InstantPrice {
    Seconds left;
    int gold;
} instantPrices[] = {{300, 0}, {900, 5}, {3600, 15}, {14400, 30}, {86400, 60}, {604800, 200}};

constexpr int goldFor(std::string_view service) {
    for (const GoldPrice& price : goldPrices)
        if (price.service == service) return price.gold;
    return 0;
}

constexpr int instantPriceFor(Seconds left) {
    for (const InstantPrice& price : instantPrices)
        if (left <= price.left) return price.gold;
    return std::end(instantPrices)[-1].gold;
}

}  // namespace korvadia::practice
