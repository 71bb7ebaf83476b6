/*
 * Sends the calls for farming villages in three settings: villages unlocked with battle points,
 * the classic kind with that setting switched off, and the overviews of the farm assistant. Each
 * test first puts what it needs into the world or the player's record, then asks. Between claims
 * the clock is moved on, so that an earlier claim does not stand in the way of the next.
 */
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

// In seconds: 8 * 3600 = 28800, which outlasts the claim times of 300, 600 and 900 used below.
constexpr Seconds longestRest = 8 * 3600;

TEST_F(EveryCall, OfVillagesForBattlePoints) {
    Record village{{"farm_town_id", 10}};
    change([](World&, Record& player) { player["battle_points"] = 100; });
    ask("ApiFarmTownPlayerRelation.unlock", village);
    ask("ApiFarmTownPlayerRelation.upgrade", village);
    ask("ApiFarmTownPlayerRelation.getTownSpecificData", village);
    ask("ApiFarmTownPlayerRelation.trade", {{"farm_town_id", 10}, {"amount", 100}});
    for (const char* type : {"resources", "units"}) {
        ask("ApiFarmTownPlayerRelation.claim", {{"farm_town_id", 10}, {"type", type}, {"option", 1}});
        pass(longestRest);
    }
    ask("ApiFarmTownPlayerRelations.read");
}

TEST_F(EveryCall, OfClassicVillages) {
    const Record village{{"target_id", 10}};
    change([&](World& world, Record& player) {
        // The world starts with the other kind of villages, so this must be switched before any
        // classic call is sent.
        world.settings()["battlepoint_villages"] = false;
        world.add("villages", {{"player_id", player["id"]}, {"village_id", 10}, {"level", 3}});
        garrison(world, *world.find("towns", town))["sword"] = 30;
    });
    for (const char* call :
         {"ApiMobileFarmTownInfo.getInfo", "ApiMobileFarmTownInfo.getUnitsInfo", "ApiFarmTownInfo.getInfo",
          "ApiFarmTownInfo.getTrading", "ApiFarmTownInfo.getAttackWithTownUnits"})
        ask(call, village);
    // The player's record holds village 10 only; the troops go to 11, and all 30 swords of the
    // garrison set above are sent.
    ask("ApiFarmTownInfo.sendUnits", {{"target_id", 11}, {"params", Record{{"sword", 30}, {"slinger", 0}}}});
    ask("ApiFarmTownInfo.sendResources", {{"target_id", 10}, {"wood", 10}, {"stone", 0}, {"iron", 0}});
    ask("ApiFarmTownInfo.trade", {{"target_id", 10}, {"trade_input", 100}});
    ask("ApiMobileFarmTownInfo.claimLoad", {{"target_id", 10}, {"claim_time", 300}, {"claim_type", "normal"}});
    pass(longestRest);
    ask("ApiMobileFarmTownInfo.claimUnits", {{"target_id", 10}, {"unit_type", "sword"}});
}

TEST_F(EveryCall, OfTheFarmAssistant) {
    change([&](World& world, Record& player) {
        hireAdvisor(world, player, "captain", day);
        world.add("villages", {{"player_id", player["id"]}, {"village_id", 10}, {"level", 3}});
    });
    ask("ApiFarmTownOverviews.getDataForIslands");
    ask("ApiFarmTownOverviews.getFarmTownsForTown", {{"city_id", town}});
    ask("ApiFarmTownOverviews.getFarmTownsFromMultipleTowns", {{"town_ids", {town}}});
    // Village 11 is in the list although the setup adds a relation only for 10, so the call gets
    // both kinds.
    ask("ApiFarmTownOverviews.claimLoadsMobile",
        {{"town_id", town}, {"farm_town_ids", {10, 11}}, {"claim_factor", "normal"}, {"time_option", 600}});
    pass(longestRest);
    ask("ApiFarmTownOverviews.claimLoadsMultipleMobile",
        {{"towns", {town}}, {"claim_factor", "normal"}, {"time_option_base", 600}, {"time_option_booty", 900}});
}

}  // namespace
}  // namespace korvadia::practice
