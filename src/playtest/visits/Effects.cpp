/*
 * Queues visits to the activity screens and to the recruitment overlay in two settings. One JSON
 * text, with trades, cast powers, temples and a benefit under way together, serves all visits to
 * the world "empire", so an edit to it reaches each of those screens. The last group goes to the
 * world "grown" without changes and adds the step to town 0.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitEffects(Visits& visits) {
    // Entries refer to towns by number: the first filled trade runs from town 1 to town 0, the
    // other two leave town 0. The progress entry names land_battle_strategy_rare, which is also
    // among the cast powers, so the two have to be renamed together. The benefit starts at -60 and
    // ends at 7200, which puts the present inside it.
    const char* const underWay = R"({"newcomer": {"records": {
        "trades": [{}, {}, {},
            {"origin_town": 1, "destination_town": 0, "arrival_in": 900, "wood": 12000, "stone": 10500, "iron": 11000},
            {"origin_town": 0, "destination_town_type": "game_farm_town", "destination_town_id": 11, "arrival_in": 2400, "stone": 500},
            {"origin_town": 0, "destination_town_type": "premium_exchange", "arrival_in": 93000, "wood": 2000, "gold": 25}],
        "casted_powers": [
            {"power_id": "happiness", "town": 0, "end_in": 5400, "extended": 2},
            {"power_id": "town_protection", "town": 1, "end_in": 600},
            {"power_id": "land_battle_strategy_rare", "town": 0, "end_in": 200000},
            {"power_id": "longterm_resource_boost", "town": 0}],
        "capped_powers_progresses": [{"casted_power_id": "land_battle_strategy_rare", "progress": 740, "limit": 2000}]}},
        "worlds": {"de1": {
            "temples": {"903": {"alliance_id": 1}, "905": {"alliance_id": 1}},
            "benefits": {"2": {"benefit_type": "augmentation", "starts_in": -60, "ends_in": 7200, "params": {"type": "att_kills", "percent": 50}}}}}})";
    for (const char* name :
         {"ActivitiesTradeScreen.busy", "ActivitiesCastPowersScreen.busy", "ActivitiesBenefitsScreen",
          "ActivitiesAllianceCommands", "ActivitiesCastAlliancePowersScreen.ActivitiesCastAlliancePowersScreensmall",
          "ActivitiesCastAlliancePowersScreen.ActivitiesCastAlliancePowersScreenlarge"})
        visits.push_back({.name = name, .world = "empire", .changes = underWay});
    // Uses the same state but moves on to town 1. The way back returns to town 0 before it leaves
    // the screen, which undoes the switch.
    visits.push_back({.name = "ActivitiesCastPowersScreen.spent",
                      .world = "empire",
                      .changes = underWay,
                      .then = "town 1\n rest",
                      .back = "town 0\n rest\n back\n rest"});

    for (const char* name :
         {"ActivitiesAllianceCommands.empty",
          "ActivitiesCastAlliancePowersScreen.ActivitiesCastAlliancePowersScreenlarge.empty",
          "TroopsRecruitmentQueueOverlayScreen.grown", "TroopsRecruitmentQueueOverlayScreen.TabAttacks.grown"})
        visits.push_back({.name = name, .world = "grown", .then = "town 0\n rest"});
}

}  // namespace korvadia
