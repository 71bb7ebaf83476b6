/*
 * Supplies starting data for parts of the game that have no rules of their own here. Most of it is
 * the constant JSON text in resting, parsed once and copied into each player's data; the rest is
 * built per visit because it needs the player's id or the current time. unplayedData only reads
 * the world and stores nothing, so these values do not change through play. It shares data with
 * other features and takes care not to replace their keys when it copies the constant part.
 */
#include "practice/Feature.h"
#include "practice/Kind.h"

namespace korvadia::practice {
namespace {

// The same for everybody and at any time.
constexpr const char* resting = R"json({
"constants": {
    "market": {"max_exchange_ratio": 3, "max_resources_for_trade": 10000, "min_trading_sum": 100,
               "premium_exchange_trade_duration": 900, "needed_market_level_for_premium_exchange": 5,
               "premium_exchange": {"tax_rate": 0.1, "resource_base_price": 0.01, "stock_size_modifier": 1.0,
                                    "resource_price_elasticity": 0.5},
               "trade_capacity_per_market_level": 400, "trade_capacity_per_market_level_with_office": 600},
    "farm_towns": {"trade_ratio_bonus": 0.1},
    "advent": {"shard_position": [1, 4]}
},
"data_colonization_requirements": {"docks": 8, "academy": 12},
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
},
"attack_spot_max_level": 9,
"inventory_costs": {"1": 0, "9": 50, "10": 100},
"inventory_items": [],
"premium_inventory_items": [],
"event_data": {},
"training_orders": [],
"AllianceStatusDomination": [],
"alliance_artifact_level_distribution": [],
"last_stand_duration_days": 7,
"last_stand_planning_days": 3,
"crm_campaigns": [],
"crm_icons": []
})json";

void unplayedData(const Visit& visit, Record& data) {
    // Parsed at the first call and then shared by all visits, so it must stay const. A mistake in
    // the text above shows only at that first call, as an exception, and not when the program is
    // built.
    static const Record same = json::parse(resting).as_object();
    // emplace leaves a key alone that is already there, so what another feature has written before
    // wins over the resting value.
    for (const auto& [key, value] : same) data.emplace(key, value);
    // "constants" is merged one level deeper, because the line above skips it as a whole if
    // another feature has already made one. A "constants" that holds only "a" then gains "market",
    // "farm_towns" and "advent" beside it. Here an entry of the same name is overwritten, unlike
    // above. If there was none before, this writes the same values again.
    for (const auto& [key, value] : same.at("constants").as_object()) part(data, "constants")[key] = value;

    const Id player = visit.playerId();
    const Seconds now = visit.world.now();
    // In a world without heroes the key is missing altogether. The swap time is the start of the
    // next whole day: two and a half days after the epoch it is day 3, and exactly at the start of
    // day 3 it is day 4, so it always lies ahead.
    if (has(visit.world, "heroes_enabled"))
        data["heroes_recruitment_model"] = {
            {"hero_recruitment_data",
             {{"hero_of_war", "atalanta"}, {"hero_of_wisdom", "odysseus"}, {"last_call", 0}, {"last_buy", 0}}},
            {"next_swap_time", (now / day + 1) * day}};
    // From here on plain assignment is used, which replaces a value of the same key, whichever
    // feature set it.
    data["inventory"] = {{"id", player}, {"accessible_slots", 8}, {"total_amount_of_slots", 12}};
    // This record is the same for everyone and has the fixed id 1, while the athlete and the
    // ranking below carry the player's id.
    data["Korvathlon"] = {{"id", 1},
                          {"extra_slot_costs", json::array{100, 200}},
                          {"reset_skills_costs", 50},
                          {"training_bonus_costs", 100},
                          {"training_bonus_percent", 20},
                          {"training_bonus_duration_seconds", 3600},
                          {"number_of_top_alliances", 3},
                          {"data_disciplines", {{"javelin", {{"id", "javelin"}, {"week", 1}}}}},
                          {"training_data", {{"sword", json::array{2, 30}}, {"slinger", json::array{3, 45}}}}};
    // The athlete starts without points and with a free attempt that is open at once, as its time
    // is now. The start of the discipline is rounded down to the whole day: at two and a half days
    // it is day 2, and with seven days' duration it ends at day 9. As both are worked out anew for
    // each visit, the discipline is always in its first day. The arrays and records are named by
    // type so that the braces cannot be read as the other of the two.
    data["KorvathlonAthlete"] = {{"id", player},
                                 {"training_points", 0},
                                 {"training_points_per_skillpoint", 100},
                                 {"training_bonus_starts_at", 0},
                                 {"training_bonus_ends_at", 0},
                                 {"first_skill_points", 0},
                                 {"second_skill_points", 0},
                                 {"third_skill_points", 0},
                                 {"reward_effect_duration", 3600},
                                 {"participation_interval_duration", 3600},
                                 {"next_free_participation_at", now},
                                 {"has_free_attempt", true},
                                 {"extra_slot_count", 0},
                                 {"calculated_participation_costs", "50"},
                                 {"discipline", "javelin"},
                                 {"skill_data", json::array{Record{{"id", "strength"}, {"name", "Strength"}},
                                                            Record{{"id", "speed"}, {"name", "Speed"}},
                                                            Record{{"id", "focus"}, {"name", "Focus"}}}},
                                 {"discipline_duration", 7 * day},
                                 {"discipline_start", now / day * day},
                                 {"current_level", 0}};
    // Score and position are fixed at 0, as no results are kept.
    data["KorvathlonRanking"] = {{"id", player}, {"score", 0}, {"position", 0}};
}

}  // namespace

// A const at namespace level is visible only in its own file unless it is declared extern, and the
// feature has to be reachable from outside.
extern const Feature unplayedFeature{.initialData = unplayedData};

}  // namespace korvadia::practice
