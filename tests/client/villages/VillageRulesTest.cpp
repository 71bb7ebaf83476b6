/*
 * Checks the rules by which villages give goods and units, worked out from world data that is
 * handed over as JSON. Worlds with battle points are asked through StaticFarmtownDataModel,
 * classic ones through DataFarmtowns, and the offers of a single village through FarmingInfoVo.
 * The data holds base values; speed, a hymn and the day's limit are applied on top, so many
 * expected numbers differ from those in the JSON.
 */
#include "models/gods/DataPowers.h"
#include "models/town/TownModel.h"
#include "models/villages/FarmTownModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

using VillageRules = ToldWorld;

using testing::ElementsAre;

std::vector<int> amountsOf(const StaticFarmtownDataModel::ResourceClaims& claims) {
    std::vector<int> amounts;
    for (const auto& claim : claims) amounts.push_back(claim->amount);
    return amounts;
}

// A speed of 1.5 turns several values into fractions, the single daily limit leaves level 2
// without one, and the storage levels 1, 9, 5 don't rise from option to option.
constexpr const char* BATTLEPOINT_WORLD = R"({
    "game_speed": 1.5, "feature_flags": {"battlepoint_villages": true}, "ground_units_map": ["sword", "slinger"],
    "data_units": {"sword": {}, "slinger": {}},
    "data_powers": {"hymn_to_aphrodite": {"id": "hymn_to_aphrodite"}}, "powers_map": ["hymn_to_aphrodite"],
    "data_farmtowns": {
        "unlock_costs": [5, 10, 20],
        "units_to_claim": {"2": {"sword": 3, "slinger": 2}}, "unit_time_values": {"slinger": 900, "sword": 600},
        "claim_values": [[10, 125], [70, 105]], "time_values": [600, 1800],
        "claim_values_booty": [[12, 150], [84, 126]], "time_values_booty": [900, 2700],
        "option_requirements": {"resources": [{"building": "storage", "level": 1}, {"building": "storage", "level": 9},
                                              {"building": "storage", "level": 5}],
                                "units": [{"building": "farm", "level": 4}]},
        "data": {"modifiers": {}, "max_resources_per_day": [125], "max_farm_town_level": 2147483647}}})";

TEST_F(VillageRules, AVillageOfBattlePointsGivesByItsLevelAndTheWorldsSpeed) {
    enter(BATTLEPOINT_WORLD);
    const auto& rules = get<StaticFarmtownDataModel>();
    const auto hymn = DataPowers::getNewInstance("hymn_to_aphrodite",
                                                 JsonValue::parse(R"({"configuration": {"claim_percent": 10}})"));
    // fractions are cut off
    EXPECT_THAT(amountsOf(rules.getResourceClaimList(1, false, nullptr)), ElementsAre(15, 187));
    // The cut is made after each step: 105 x 1.5 = 157.5 becomes 157, and 157 x 1.1 = 172.7
    // becomes 172. A single cut at the end would turn 173.25 into 173.
    EXPECT_THAT(amountsOf(rules.getResourceClaimList(2, false, hymn)), ElementsAre(115, 172));
    // Booty has rows of its own: 84 x 1.5 = 126 and 126 x 1.5 = 189.
    EXPECT_THAT(amountsOf(rules.getResourceClaimList(2, true, nullptr)), ElementsAre(126, 189));
    // The world's speed raises amounts but leaves cooldowns as they are in the data.
    EXPECT_EQ(rules.getResourceClaimList(1, true, nullptr).back()->cooldownInSec, 2700);
    // The daily limit is rounded, not cut: 125 x 1.5 = 187.5 gives 188. A level for which the list
    // has no limit gets 0.
    EXPECT_EQ(std::pair(rules.getMaxResourcesPerDay(1), rules.getMaxResourcesPerDay(2)), std::pair(188, 0));
    // Beyond the end of the list the last cost, 20, goes on to hold.
    EXPECT_EQ(std::pair(rules.getUnlockCost(0), rules.getUnlockCost(7)), std::pair(5, 20));

    ASSERT_EQ(rules.getUnitClaimList(2).size(), 2u);
    EXPECT_EQ(rules.getUnitClaimList(2).front()->unitType, "sword");
    EXPECT_TRUE(rules.getUnitClaimList(1).empty());
    // Options are numbered from 1, and one without an entry requires farm level 0.
    EXPECT_EQ(std::pair(rules.getRequiredFarmLevelByUnitOption(1), rules.getRequiredFarmLevelByUnitOption(2)),
              std::pair(4, 0));
    // the second option is locked, so the third doesn't count
    EXPECT_EQ(rules.getNumberOfUnlockedResourceOptions(7), 1);

    const auto forAssistant = rules.getFarmAssistantCompliantClaimValues(2, false, nullptr);
    ASSERT_EQ(forAssistant.size(), 2u);
    EXPECT_EQ(forAssistant[1]->getClaimAmountForLevel(2), 157);
    EXPECT_EQ(forAssistant[1]->timeInSeconds, 1800);
    EXPECT_EQ(rules.get_maxFarmtownLevel(), 100);  // limited, whatever a server says, as loops run up to this level
    // The options of classic villages stay empty in a world with battle points.
    EXPECT_TRUE(get<DataFarmtowns>().get_availableTimeOptions().empty());
    leave();
    // The rules must forget the world on leaving, as the same object is still there to be asked.
    EXPECT_TRUE(rules.getUnitClaimList(2).empty());
}

TEST_F(VillageRules, AClassicVillagesFifthOptionAndThoseBehindItAreForBooty) {
    enter(
        R"({"game_speed": 3, "data_farmtowns": {"time_values": [300, 5400, 1200, 14400, 600], "mood_modification": [1],
              "claim_values": {"0": [20, 1, 1, 1, 35.5], "1": [40, 2, 2, 2, 71]}}})");
    const auto& options = get<DataFarmtowns>();
    std::vector<int> times;
    for (const auto& option : options.get_availableTimeOptions()) times.push_back(option->timeInSeconds);
    // Of the first four options, sorted by time, none is for booty. The fifth, 600, is missing
    // here and takes the second place in the longer list.
    EXPECT_THAT(times, ElementsAre(300, 1200, 5400, 14400));
    const auto withBooty = options.get_availableTimeOptionsForBooty();
    ASSERT_EQ(withBooty.size(), 5u);
    // Row 0 belongs to level 1: 35.5 x 3 = 106.5, and here the fraction stays. Level 3 has no row,
    // which gives NaN and not 0.
    EXPECT_EQ(withBooty[1]->getClaimAmountForLevel(1), 106.5);
    EXPECT_TRUE(std::isnan(withBooty[1]->getClaimAmountForLevel(3)));
    // The data has a mood value for the first option only; the others fall back to 0.
    EXPECT_EQ(std::pair(withBooty[0]->moodReductionAmount, withBooty[1]->moodReductionAmount), std::pair(1, 0));
}

TEST_F(VillageRules, AVillageGivesOnlyUnitsThatTheWorldKnows) {
    enter(R"({"ground_units_map": ["sword"], "data_units": {"sword": {}}})");
    FarmingInfoVo village(FarmingInfoVo::DEMAND_UNIT);
    village.parseData(JsonValue::parse(R"({"expansion_stage": 3, "loads_data": {
        "sword": {"time": 14400, "number": 6, "mood_modification": 5}, "griffon_rider": {"number": 1}}})"));
    // griffon_rider isn't among the world's units, so one loot is left of two.
    ASSERT_EQ(village.loots.size(), 1u);
    const Loot& swords = *village.loots.front();
    EXPECT_EQ(std::tuple(swords.resourcesAmount, swords.satisfactionReduction, swords.get_formattedTime()),
              std::tuple(6, 5, "4:00:00"));
}

TEST_F(VillageRules, AVillageOffersNoMoreGoodsThanAreLeftToday) {
    struct Case {
        std::string_view claim;
        const char* limit;
        std::vector<int> amounts;
    };
    // Looting doubles the base amounts 50, 100 and 200, then the rest of the day limits them: 1000
    // - 800 = 200, so 400 becomes 200. Beyond the limit the offers are 0 and not negative, and
    // without a loot_cap nothing is limited.
    for (const auto& [claim, limit, amounts] :
         {Case{FarmingInfoVo::LOOT, R"("loot_cap": 1000, "current_loot": 800)", {100, 200, 200}},
          Case{FarmingInfoVo::DEMAND, R"("loot_cap": 1000, "current_loot": 800)", {50, 100, 200}},
          Case{FarmingInfoVo::DEMAND, R"("loot_cap": 1000, "current_loot": 1200)", {0, 0, 0}},
          Case{FarmingInfoVo::LOOT, R"("current_loot": 800)", {100, 200, 400}}}) {
        FarmingInfoVo village(claim);
        village.parseData(JsonValue::parse("{" + std::string(limit) + R"(, "loads_data": {
            "0": {"time": 14400, "resources": 200}, "1": {"time": 300, "resources": 50},
            "2": {"time": 1200, "resources": 100}}})"));
        std::vector<int> offered, times;
        for (const auto& loot : village.loots) {
            offered.push_back(loot->resourcesAmount);
            times.push_back(loot->timeInSeconds);
        }
        EXPECT_EQ(offered, amounts) << limit;
        // Sorted by time and not by key, as key 0 holds the longest time.
        EXPECT_THAT(times, ElementsAre(300, 1200, 14400));
    }
}

TEST_F(VillageRules, RelationsThatAClaimHasOvertakenAreReadAgain) {
    enter(R"({"farm_town_player_relations":[{"id":1,"farm_town_id":11,"relation_status":1}]})");
    auto& relations = get<FarmtownRelationsModel>();
    relations.read();
    // This change comes between the read and its answer, so the answer is older than what the
    // model already holds.
    change("FarmTownPlayerRelation", R"({"id":1,"farm_town_id":11,"relation_status":1,"lootable_at":1700000600})");
    answer(R"([{"id":1,"farm_town_id":11,"relation_status":1}])");
    // The late answer has no lootable_at and would make the village ready again. It is passed over
    // and a second read is sent, whose answer counts.
    EXPECT_FALSE(relations.getFarmtownRelationByFarmtownId(11)->isReadyToClaim);
    answer(R"([{"id":1,"farm_town_id":11,"relation_status":1,"lootable_at":1700000600,"loot":10}])");
    EXPECT_EQ(relations.getFarmtownRelationByFarmtownId(11)->claimedResourceAmountOfCurrentDay, 10);
    EXPECT_THAT(takeCalls(), ElementsAre("ApiFarmTownPlayerRelations.read", "ApiFarmTownPlayerRelations.read"));
}

}  // namespace

}  // namespace korvadia
