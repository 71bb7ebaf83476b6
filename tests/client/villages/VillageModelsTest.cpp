/*
 * Checks what the models make of the server's records, without tapping through pages. enter hands
 * over the data of a login, change and remove then alter single records by their type, and the
 * test reads the models or listens to their signals. Times are Unix seconds around the fixture's
 * NOW, so one second can decide between two states.
 */
#include "messages/NavigationObject.h"
#include "models/trade/PhoenicianTraderDataVO.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "models/trade/TradesModel.h"
#include "models/units/UnitsHelper.h"
#include "models/villages/AttackSpotModel.h"
#include "models/villages/AttackSpotSwitchStateCommand.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "server/sync/NotificationPollingService.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

TEST_F(ToldWorld, ARelationIsFoundByItsVillageWhileItIsHeld) {
    enter(R"({"farm_town_player_relations":[{"id":1,"farm_town_id":11,"relation_status":1,"expansion_stage":2},
                                            {"id":2,"farm_town_id":12}]})");
    auto& relations = get<FarmtownRelationsModel>();
    EXPECT_TRUE(relations.getFarmtownRelationByFarmtownId(11)->isReadyToClaim);
    EXPECT_FALSE(relations.getFarmtownRelationByFarmtownId(12)->isReadyToClaim);
    // Village 12 was known but had no status; with status 1 it becomes the second unlocked one.
    change("FarmTownPlayerRelation", R"({"id":2,"farm_town_id":12,"relation_status":1,"expansion_stage":1})");
    EXPECT_EQ(relations.get_unlockedFarmtownsCount(), 2);
    remove("FarmTownPlayerRelation", 1);
    // A village without a relation has level 0, and village 12 must still be found after the other
    // record is gone.
    EXPECT_EQ(relations.getFarmtownLevelByFarmtownId(11), 0);
    EXPECT_EQ(relations.getFarmtownLevelByFarmtownId(12), 1);
}

TEST_F(ToldWorld, AnUpgradeIsPolledForUnlessTheServerHasEndedIt) {
    const std::string upgrading = R"({"id":1,"farm_town_id":11,"expansion_at":1700000010})";
    int polls = 0;
    get<DoDummyFetchSignal>().add(&ear, [&] { ++polls; });
    // The round without a poll has to come first: polls is never set back, so in the other order
    // its count would carry over. The clock is put back, as each round ends after the upgrade's
    // time.
    for (const bool hasEnded : {true, false}) {
        get<HeartbeatModel>().setServerTimeFromUnixTimestamp(NOW);
        enter(R"({"farm_town_player_relations":[)" + upgrading + "]}");
        // an answer with the time comes just before the next heartbeat
        get<HeartbeatModel>().setServerTimeFromUnixTimestamp(NOW + 10);
        change("FarmTownPlayerRelation", hasEnded ? R"({"id":1,"farm_town_id":11})" : upgrading);
        get<HeartbeatModel>().startHeartbeat();
        loop.advance(3000);
        EXPECT_EQ(polls > 0, !hasEnded);
        leave();
    }
}

TEST_F(ToldWorld, TheCampOpensTheScreenOfItsState) {
    enter("{}");
    std::vector<std::string> opened;
    get<NavigationSignal>().add(&ear, [&](const Ref<INavigationObject>& way) {
        opened.push_back(as<NavigationChain>(way)->get_finalTarget()->targetId);
    });
    // No camp is known yet, so this tap opens nothing: four taps lead to three screens.
    get<AttackSpotIconSignal>().dispatch();
    // A cooldown that ends at this very second is over, one that ends a second later still runs,
    // and a waiting reward goes before the cooldown.
    for (const char* camp : {R"({"cooldown_at":1700000000})", R"({"cooldown_at":1700000001})",
                             R"({"cooldown_at":1700000001,"reward_available":true,"reward":{"power_id":"lost"}})"}) {
        change("PlayerAttackSpot", camp);
        get<AttackSpotIconSignal>().dispatch();
    }
    EXPECT_THAT(opened, testing::ElementsAre("BanditsCamp_attackable", "BanditsCamp_onCooldown",
                                             "BanditsCamp_rewardAvailable"));
    // The world doesn't know the reward's power, so there is no reward object, although its screen
    // was opened.
    EXPECT_EQ(get<AttackSpotModel>().get_attackSpotData()->reward, nullptr);
}

TEST_F(ToldWorld, AGroupOfUnitsIsSortedAndKnowsTheRoomItNeeds) {
    enter(
        R"({"feature_flags":{},"ground_units_map":["rider","harpy","spartoi","sword"],"naval_units_map":["big_transporter"],
        "data_units":{"rider":{"population":3},"harpy":{"population":14,"flying":true},"spartoi":{"population":10},
                      "big_transporter":{"population":7,"capacity":20}}})");
    UnitsCollection group;
    group.parseUnits(
        JsonValue::parse(R"({"big_transporter":5,"spartoi":7,"sword":0,"harpy":2,"":1,"rider":5,"atalanta":1})"), true);
    std::vector<int> room;
    for (const auto& unit : group.units) {
        unit->count = unit->total;
        room.push_back(unit->get_requiredCapacity());
    }
    // The order is hero, ground units as in their map, then ships; the empty name and the sword
    // with 0 are dropped. Five riders need 5 x 3 = 15 places, seven spartoi one each despite their
    // population of 10, and the hero, the flying harpies and the ships none.
    EXPECT_THAT(room, testing::ElementsAre(0, 15, 0, 7, 0));
    EXPECT_TRUE(group.get_hasTransports());
    EXPECT_EQ(UnitsHelper::convertUnitVectorToParamsObject(group.units).view().write(),
              R"({"heroes":"atalanta","rider":5,"harpy":2,"spartoi":7,"big_transporter":5})");
}

TEST_F(ToldWorld, TradesAreSeenFromTheTownThatListsThem) {
    enter(R"({"trades":[
        {"id":1,"arrival_at":1700000100,"origin_town_id":5,"origin_town_name":"Five","destination_town_id":7,"destination_town_name":"Seven"},
        {"id":2,"arrival_at":1700000050,"origin_town_type":"premium_exchange","destination_town_id":7},
        {"id":3,"arrival_at":1700000075,"origin_town_id":7,"destination_town_type":"game_farm_town","destination_farm_town_name":"Figs"}]})");
    const auto others = [&](int town) {
        std::vector<std::string> names;
        for (const auto& trade : get<TradesModel>().getTradesForTown(town)) names.push_back(trade->get_otherTownName());
        return names;
    };
    // Sorted by arrival: 50, 75, 100. The name is that of the trade's other end, the origin for
    // Five and the destination for Figs.
    EXPECT_THAT(others(7), testing::ElementsAre("Gold Exchange", "Figs", "Five"));
    EXPECT_THAT(others(5), testing::ElementsAre("Seven"));
}

TEST_F(ToldWorld, TheMerchantStaysUntilARecordNamesAnotherPlace) {
    enter(R"({"phoenician_salesman":{"current_town_id":5}})");
    const auto& merchant = get<PhoenicianTraderModel>();
    // A record that lacks the field says nothing about the place; an explicit null takes the
    // merchant away.
    change("PhoenicianSalesman", R"({"id":1})");
    EXPECT_TRUE(merchant.isInTown(5));
    change("PhoenicianSalesman", R"({"current_town_id":null})");
    EXPECT_FALSE(merchant.isInTown(5));
}

TEST_F(ToldWorld, TheMerchantOffersResourcesThenTheUnitsThatTheWorldKnows) {
    enter(R"({"feature_flags":{},"ground_units_map":["zyklop"],"data_units":{"zyklop":{"population":40}}})");
    const auto trader = PhoenicianTraderDataVO::parse(JsonValue::parse(R"({"goods":{
        "units":[{"name":"zyklop","amount":3,"cost":{"iron":0.5}},{"name":"dragon","amount":1}],
        "resources":[{"name":"wood","amount":1000,"cost":{"wood":0,"stone":1.25,"iron":0}}]}})"));
    // The dragon is missing from the world's units and is left out. Resources come first, though
    // the answer lists the units before them.
    ASSERT_EQ(trader->goods.size(), 2u);
    // Prices of 0 are passed over, so stone is what counts: 1000 x 1.25 = 1250. Three units at 0.5
    // iron cost 1.5, which becomes 2 below.
    EXPECT_EQ(trader->goods[0]->costAmount, 1250);
    EXPECT_EQ(trader->goods[0]->listItemCostTextureId, "phoenician_stone");
    EXPECT_EQ(trader->goods[1]->costAmount, 2);
    EXPECT_EQ(trader->goods[1]->offerTextureId, "cyclop");
}

}  // namespace

}  // namespace korvadia
