#include <algorithm>

#include "practice/Feature.h"

namespace korvadia::practice {

namespace {

// A player's record holds what he has changed: "settings" as the client is told them, and "hints", true for each that
// he has switched off.
constexpr const char* usualSettings = R"json({
"general_settings": {"notification_on_build_finished": true, "notification_on_all_build_finished": true,
    "notification_phoenician_salesman": true, "report_arriving_support": true, "report_returning_support": true,
    "report_spells_from_myself": true, "notification_block_invitation": false, "use_localstore": true,
    "timezone": "Europe/Berlin", "reminder_on_new_report": true, "reminder_on_build_finished": true,
    "reminder_on_new_message": true, "auto_open_townindex": true, "award_filter": "ally", "may_receive_emails": true,
    "extend_premium_captain": false, "extend_premium_commander": false, "extend_premium_curator": false,
    "extend_premium_priest": false, "extend_premium_trader": false},
"filter_settings": {"trade": true, "animated_combat": true}
})json";

// clang-format off
constexpr std::string_view goldQuestions[] = {
    "instant_buy_buildings", "building_build_time", "building_build_cost_reduction", "instant_buy_units",
    "unit_build_time", "instant_buy_technologies", "research_build_time", "celebrate_olympic_games", "extend_power",
    "change_island_quest", "premium_exchange_confirm_order", "accept_gold_trade", "immediate_call_phoenician_salesman",
    "call_new_heroes", "instant_buy_hero_heal", "halve_cure_time", "buy_hero_slot", "buy_or_extend_advisor",
    "buy_inventory_slot", "buy_vacation_days", "advent_buy_spin", "advent_buy_refill", "korvathlon_training_boost",
    "korvathlon_buy_slot", "korvathlon_extra_attempt", "korvathlon_reset_skills"};
// clang-format on
constexpr std::string_view oneTimeNotices[] = {"world_ends", "age_of_wonder_seen_mobile", "korvathlon_tutorial_mobile"};

json::value readHints(const Visit& visit) {
    const Record& hidden = part(visit.player, "hints");
    json::array hints;
    for (const auto type : goldQuestions)
        hints.push_back({{"type", type}, {"hide", flag(hidden, type)}, {"is_user_configurable", true}});
    for (const auto type : oneTimeNotices)
        hints.push_back({{"type", type}, {"hide", flag(hidden, type, true)}, {"is_user_configurable", false}});
    return hints;
}

json::value hideHint(const Visit& visit) {
    const std::string type = text(visit.params, "type");
    if (!std::ranges::count(goldQuestions, type) && !std::ranges::count(oneTimeNotices, type))
        throw Refusal("There is no such hint.");
    part(visit.player, "hints")[type] = flag(visit.params, "hidden");
    return nullptr;
}

json::value settingsOf(const Visit& visit) {
    Record settings = recordFrom(usualSettings);
    for (auto& [group, values] : settings)
        for (const auto& [key, value] : part(part(visit.player, "settings"), group)) values.get_object()[key] = value;
    return settings;
}

void settingsData(const Visit& visit, Record& data) { data["player_settings"] = settingsOf(visit); }

const Call<Visit> settingsCalls[] = {
    {"ApiPlayer.getSettingsForMobile",
     "",
     "general_settings:object, filter_settings:object",
     settingsOf,
     {.version = 2}},
    {"ApiPlayerHints.read", "", "[].type:text, [].hide:bool, [].is_user_configurable:bool", readHints, {.get = true}},
    {"ApiPlayerHint.setHidden", "type:text, hidden:bool", "", hideHint},
};

}  // namespace

extern const Feature settingsFeature{.calls = settingsCalls, .initialData = settingsData};

}  // namespace korvadia::practice
