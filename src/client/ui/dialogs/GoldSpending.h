/*
 * Collects string constants that can serve as the autoAcceptKey of a PremiumDialogData. The struct
 * has no state and needs no instance. Each value is the constant's name in lower case, and no two
 * are alike, so that a choice kept for one kind does not touch another.
 */
#pragma once

namespace korvadia {

// The kinds of spending that the player is asked about, by the keys under which the server keeps his choice.
struct GoldSpending {
    // A constant can be renamed freely, but a changed value no longer matches the key under which
    // a choice is already kept. Compare these as std::string: == on two const char* compares
    // addresses, not letters.
    static constexpr const char* INSTANT_BUY_BUILDINGS = "instant_buy_buildings";
    static constexpr const char* BUILDING_BUILD_TIME = "building_build_time";
    // Apart from BUILDING_BUILD_TIME, so whoever waives the question for one is still asked about
    // the other.
    static constexpr const char* BUILDING_BUILD_COST_REDUCTION = "building_build_cost_reduction";
    static constexpr const char* INSTANT_BUY_UNITS = "instant_buy_units";
    static constexpr const char* UNIT_BUILD_TIME = "unit_build_time";
    static constexpr const char* INSTANT_BUY_TECHNOLOGIES = "instant_buy_technologies";
    static constexpr const char* RESEARCH_BUILD_TIME = "research_build_time";
    static constexpr const char* CELEBRATE_OLYMPIC_GAMES = "celebrate_olympic_games";
    static constexpr const char* EXTEND_POWER = "extend_power";
    static constexpr const char* CHANGE_ISLAND_QUEST = "change_island_quest";
    static constexpr const char* PREMIUM_EXCHANGE_CONFIRM_ORDER = "premium_exchange_confirm_order";
    // Accepting and offering have separate keys, too.
    static constexpr const char* ACCEPT_GOLD_TRADE = "accept_gold_trade";
    static constexpr const char* OFFER_GOLD_TRADE = "offer_gold_trade";
    static constexpr const char* IMMEDIATE_CALL_PHOENICIAN_SALESMAN = "immediate_call_phoenician_salesman";
    static constexpr const char* CALL_NEW_HEROES = "call_new_heroes";
    static constexpr const char* INSTANT_BUY_HERO_HEAL = "instant_buy_hero_heal";
    static constexpr const char* HALVE_CURE_TIME = "halve_cure_time";
    static constexpr const char* BUY_HERO_SLOT = "buy_hero_slot";
    static constexpr const char* BUY_OR_EXTEND_ADVISOR = "buy_or_extend_advisor";
    static constexpr const char* BUY_INVENTORY_SLOT = "buy_inventory_slot";
    static constexpr const char* BUY_VACATION_DAYS = "buy_vacation_days";
    static constexpr const char* ADVENT_BUY_SPIN = "advent_buy_spin";
    static constexpr const char* ADVENT_BUY_REFILL = "advent_buy_refill";
    // The prefix is part of the key; a shortened value would be a different key.
    static constexpr const char* KORVATHLON_TRAINING_BOOST = "korvathlon_training_boost";
    static constexpr const char* KORVATHLON_BUY_SLOT = "korvathlon_buy_slot";
    static constexpr const char* KORVATHLON_EXTRA_ATTEMPT = "korvathlon_extra_attempt";
    static constexpr const char* KORVATHLON_RESET_SKILLS = "korvathlon_reset_skills";
};

}  // namespace korvadia
