#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

// What the client asks before it spends gold, and what it shows once. A player's record holds those he has hidden.
constexpr const char* goldQuestions[] = {"instant_buy_buildings",
                                         "building_build_time",
                                         "building_build_cost_reduction",
                                         "instant_buy_units",
                                         "unit_build_time",
                                         "instant_buy_technologies",
                                         "research_build_time",
                                         "celebrate_olympic_games",
                                         "extend_power",
                                         "change_island_quest",
                                         "premium_exchange_confirm_order",
                                         "accept_gold_trade",
                                         "immediate_call_phoenician_salesman",
                                         "call_new_heroes",
                                         "instant_buy_hero_heal",
                                         "halve_cure_time",
                                         "buy_hero_slot",
                                         "buy_or_extend_advisor",
                                         "buy_inventory_slot",
                                         "buy_vacation_days",
                                         "advent_buy_spin",
                                         "advent_buy_refill",
                                         "korvathlon_training_boost",
                                         "korvathlon_buy_slot",
                                         "korvathlon_extra_attempt",
                                         "korvathlon_reset_skills"};
constexpr const char* notices[] = {"world_ends", "age_of_wonder_seen_mobile", "korvathlon_tutorial_mobile"};

json::value playerHints(const Visit& visit) {
    const Record& hidden = part(visit.player, "hidden_hints");
    json::array hints;
    for (const char* type : goldQuestions)
        hints.push_back({{"type", type}, {"hide", flag(hidden, type)}, {"is_user_configurable", true}});
    for (const char* type : notices)
        hints.push_back({{"type", type}, {"hide", flag(hidden, type, true)}, {"is_user_configurable", false}});
    return hints;
}

json::value tellCommands(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    const Record none{{"arising", json::array()}, {"running", json::array()}};
    visit.world.changed(visit.playerId(), "CommandsMenuBubble", town,
                        {{"synced", true},
                         {"attack_commands_count", 0},
                         {"incoming_attacks_total", 0},
                         {"unit_movements", json::array()},
                         {"spy_movements", Record()},
                         {"colonization_commands", json::array()},
                         {"conqueror_units", json::array()},
                         {"revolts", {{"beyond", none}, {"in_current_town", none}}}});
    return nullptr;
}

json::value deleteNotice(const Visit& visit) {
    visit.world.forget(visit.playerId(), whole(visit.params, "id"));
    return nullptr;
}

// For developers: whatever runs in the town ends now.
json::value makeDue(const Visit& visit) {
    for (const char* orders : {"building_orders", "research_orders", "unit_orders"})
        for (auto& [id, order] : visit.world.table(orders))
            if (whole(order, "town_id") == whole(visit.town(), "id"))
                order["created_at"] = order["to_be_completed_at"] = visit.world.now();
    return nullptr;
}

const Call<Visit> activityCalls[] = {
    {"ApiPlayerHints.read", "", "[].type:text, [].hide:bool, [].is_user_configurable:bool", playerHints, {.get = true}},
    {"ApiCommandsMenuBubble.forceUpdate", "", "", tellCommands, {.get = true}},
    {"ApiNotifications.mobileDummyFetch", "", "", noted},
    {"ApiNotifications.delete", "id:int", "", deleteNotice},
    {"debug.commands_due", "offset:int=12, town_id:int", "", makeDue},
    {"debugRequest.debugRequest", "", "", noted},
};

}  // namespace

extern const Feature activityFeature{.calls = activityCalls};

}  // namespace korvadia::practice
