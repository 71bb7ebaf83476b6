/*
 * Keeps what a player has chosen for settings, push notifications and hints. The record holds just
 * the values that were set, and the answers lay these over the defaults written here, so a new
 * default reaches everyone who never touched that setting. Changes to pushes and hints are checked
 * against the same defaults and lists before they are stored. Other features ask for a single
 * choice with `wants`, which reads the same record and defaults.
 */
#include <algorithm>
#include <charconv>

#include "practice/Feature.h"
#include "practice/Player.h"

namespace korvadia::practice {

namespace {

// A player's record has the changed settings: "settings" and "push_settings" with the keys of the client, and "hints",
// true for each hint that is switched off.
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
// The type of a default also decides how changePush reads a new value: as true or false for a
// bool, otherwise as a number.
constexpr const char* usualPushes = R"json({
"active": true, "incoming_attack": true, "unit_completed": true, "building_completed": true,
"building_all_completed": true, "research_completed": true, "island_quest_emerged": true, "new_message": true,
"push_notification_point_cutoff": 0, "push_notification_minute_delay": 0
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
constexpr struct OneTimeNotice {
    std::string_view type;
    bool isHidden;  // at first, until the player's record says otherwise
} oneTimeNotices[] = {
    {"world_ends", false}, {"age_of_wonder_seen_mobile", false}, {"korvathlon_tutorial_mobile", true}};

json::value readHints(const Visit& visit) {
    const Record& hidden = part(visit.player, "hints");
    json::array hints;
    // A question has no default of its own, so it counts as visible until the player hides it.
    for (const auto type : goldQuestions)
        hints.push_back({{"type", type}, {"hide", flag(hidden, type)}, {"is_user_configurable", true}});
    // Here the table gives the default: without an entry in the record,
    // "korvathlon_tutorial_mobile" is reported as hidden and "world_ends" as visible.
    for (const auto& [type, isHidden] : oneTimeNotices)
        hints.push_back({{"type", type}, {"hide", flag(hidden, type, isHidden)}, {"is_user_configurable", false}});
    return hints;
}

json::value hideHint(const Visit& visit) {
    const std::string type = text(visit.params, "type");
    // Both lists count, so the client can put away a one-time notice, too, although readHints
    // calls it not configurable. The check comes before the write and keeps unknown types out of
    // the record.
    if (!std::ranges::count(goldQuestions, type) && !std::ranges::count(oneTimeNotices, type, &OneTimeNotice::type))
        throw Refusal("There is no such hint.");
    part(visit.player, "hints")[type] = flag(visit.params, "hidden");
    return nullptr;
}

json::value settingsOf(const Visit& visit) {
    Record settings = recordFrom(usualSettings);
    // Walks the groups of the defaults, so a stored group of another name wouldn't appear in the
    // answer. If the record has just "trade": false under "filter_settings", the answer has that
    // and the usual "animated_combat": true.
    for (auto& [group, values] : settings)
        for (const auto& [key, value] : part(part(visit.player, "settings"), group)) values.get_object()[key] = value;
    return settings;
}

void settingsData(const Visit& visit, Record& data) { data["player_settings"] = settingsOf(visit); }

json::value saveSettings(const Visit& visit) {
    // Writes key by key, so a setting that the client leaves out keeps its stored value. Each
    // parameter has to be a group, as `savedSettings` describes them, because as_object throws on
    // a plain value.
    for (const auto& [group, values] : visit.params)
        for (const auto& [key, value] : values.as_object()) part(part(visit.player, "settings"), group)[key] = value;
    return settingsOf(visit);
}

json::value pushSettings(const Visit& visit) {
    Record settings = recordFrom(usualPushes);
    for (const auto& [key, value] : part(visit.player, "push_settings")) settings[key] = value;
    return {{"settings", settings}};
}

// The whole text has to be a number from 0 to `most`. "12" gives 12, while "12a", " 12", "+5" and
// an empty text are refused. A number too long for 64 bits is an error of from_chars, so it gets
// "Type a number." and not "This number is too high."
std::int64_t numberFrom(const std::string& written, std::int64_t most) {
    std::int64_t number = -1;
    const auto [end, error] = std::from_chars(written.data(), written.data() + written.size(), number);
    // from_chars stops at the first character that doesn't fit and reports no error for it, hence
    // the look at `end`. It does read "-3", hence the look at the sign.
    if (error != std::errc() || end != written.data() + written.size() || number < 0) throw Refusal("Type a number.");
    if (number > most) throw Refusal("This number is too high.");
    return number;
}

json::value changePush(const Visit& visit) {
    constexpr std::int64_t longestDelay = 10, highestCutoff = 9999999;
    const std::string type = text(visit.params, "type"), wish = text(visit.params, "enabled");
    // Parsed at the first call and then shared by all players, so it must stay unchanged.
    static const Record usual = recordFrom(usualPushes);
    const json::value* known = usual.if_contains(type);
    // `known` is null for an unknown type and has to be tested first. A switch takes just the two
    // words, so that "yes" is refused and not stored as false.
    if (!known || (known->is_bool() && wish != "true" && wish != "false"))
        throw Refusal("There is no such notification.");
    // The limit matters for numbers only: "15" is too high as a delay, but fine as a cutoff.
    const std::int64_t most = type == "push_notification_minute_delay" ? longestDelay : highestCutoff;
    const json::value choice = known->is_bool() ? json::value(wish == "true") : numberFrom(wish, most);
    part(visit.player, "push_settings")[type] = choice;
    return pushSettings(visit);
}

// The client can't send "may_receive_emails" or the "extend_premium" settings in this shape, but
// the answer still contains them.
constexpr const char* savedSettings =
    "general_settings?(notification_on_build_finished?:bool, notification_on_all_build_finished?:bool, "
    "notification_phoenician_salesman?:bool, report_arriving_support?:bool, report_returning_support?:bool, "
    "report_spells_from_myself?:bool, notification_block_invitation?:bool, use_localstore?:bool, timezone?:text, "
    "reminder_on_new_report?:bool, reminder_on_build_finished?:bool, reminder_on_new_message?:bool, "
    "auto_open_townindex?:bool, award_filter?:text), filter_settings(trade:bool, animated_combat:bool)";
constexpr const char* settingsAnswer = "general_settings:object, filter_settings:object";
constexpr const char* pushAnswer =
    "settings(active:bool, incoming_attack:bool, unit_completed:bool, building_completed:bool, "
    "building_all_completed:bool, research_completed:bool, island_quest_emerged:bool, new_message:bool, "
    "push_notification_point_cutoff:int, push_notification_minute_delay:int)";

const Call<Visit> settingsCalls[] = {
    {"ApiPlayer.getSettingsForMobile", "", settingsAnswer, settingsOf, {.version = 2}},
    {"ApiPlayer.saveSettingsForMobile", savedSettings, settingsAnswer, saveSettings, {.version = 2}},
    {"ApiPushNotifications.getSettings", "", pushAnswer, pushSettings},
    {"ApiPushNotifications.changeSetting", "return_settings:bool=true, type:text, enabled:text", pushAnswer,
     changePush},
    {"ApiPlayerHints.read", "", "[].type:text, [].hide:bool, [].is_user_configurable:bool", readHints, {.get = true}},
    {"ApiPlayerHint.setHidden", "type:text, hidden:bool", "", hideHint},
};

}  // namespace

// Finds the group by looking for the choice in the defaults, so callers needn't know it. Without a
// stored value the default counts: "notification_block_invitation" is false for a new player. The
// default has to be a bool, as as_bool throws for one like "timezone".
bool wants(Record& player, std::string_view choice) {
    static const Record usual = recordFrom(usualSettings);
    for (const auto& [group, values] : usual)
        if (const json::value* usually = values.as_object().if_contains(choice))
            return flag(part(part(player, "settings"), group), choice, usually->as_bool());
    // No Refusal, because a wrong name here is a mistake in the calling code and not something the
    // player did.
    throw std::invalid_argument("nobody can choose " + std::string(choice));
}

extern const Feature settingsFeature{.calls = settingsCalls, .initialData = settingsData};

}  // namespace korvadia::practice
