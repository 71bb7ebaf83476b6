/*
 * Sends the calls for a town's buildings and their queues, one test per building or group. The
 * queue tests are chains: a build or research call creates the order that later calls finish, buy
 * or cancel, so their steps cannot be reordered freely. Where a call needs points, change writes
 * them into the player's record first.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheTown) {
    for (const char* call : {"ApiOverviews.getTownListActivities", "ApiBuildingLumber.getDataWithMaxLevel",
                             "ApiBuildingStoner.getDataWithMaxLevel", "ApiBuildingIroner.getDataWithMaxLevel",
                             "ApiBuildingFarm.getData", "ApiBuildingFarm.requestMilitiaAndReturnData",
                             "ApiBuildingStorage.read", "ApiBuildingHide.getData", "ApiBuildingWall.getData"})
        ask(call);
    ask("ApiBuildingHide.storeIron", {{"iron_to_store", 10}});
    ask("ApiTown.setTownName", {{"town_name", "Sparta"}});
    ask("ApiTown.getBuildingLevelByType", {{"building_type", "theater"}});
}

TEST_F(EveryCall, OfTheSenate) {
    ask("ApiBuildingBuildData.forceUpdate");
    ask("ApiBuildingOrder.buildUp", {{"building_id", "lumber"}, {"build_for_gold", true}});
    // firstOf is asked again for each call instead of keeping an id, so buyInstant below gets
    // whichever order comes first after this call has done its work.
    ask("ApiBuildingMain.finishForGold", {{"order_id", firstOf("building_orders")}});
    ask("ApiBuildingOrder.buyInstant", {{"order_id", firstOf("building_orders")}, {"costs", 15}});
    ask("ApiBuildingOrder.tearDown", {{"building_id", "lumber"}});
    // The cancel names a town and no order; the tearDown just before it supplies something to
    // cancel.
    ask("ApiBuildingOrder.cancel", {{"target_town_id", town}});
}

TEST_F(EveryCall, OfTheAcademy) {
    ask("ApiMobileAcademy.getData");
    ask("ApiMobileAcademy.researchAndReturnData", {{"id", "archer"}});
    ask("ApiMobileAcademy.finishForGoldAndReturnOrders", {{"order_id", firstOf("research_orders")}});
    ask("ApiResearchOrder.buyInstant", {{"order_id", firstOf("research_orders")}, {"costs", 15}});
    change([](World&, Record& player) { player["culture_points"] = 1; });
    ask("ApiMobileAcademy.revertResearch", {{"id", "archer"}});
    // Researched a second time, after the revert, so that the cancel below has an order to work
    // on.
    ask("ApiMobileAcademy.researchAndReturnData", {{"id", "archer"}});
    ask("ApiMobileAcademy.cancelAndReturnOrders");
}

TEST_F(EveryCall, OfTheBarracks) {
    const Record ground{{"unit_type", "ground"}};
    ask("ApiUnitOrders.getData", ground);
    ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", "sword"}, {"amount", 3}});
    ask("ApiUnitOrders.finishForGoldAndReturnOrders", {{"unit_type", "ground"}, {"order_id", firstOf("unit_orders")}});
    ask("ApiUnitOrder.buyInstant", {{"order_id", firstOf("unit_orders")}, {"costs", 15}});
    // A fresh order for the cancel below, which names only the kind of unit and not an order.
    ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", "sword"}, {"amount", 1}});
    ask("ApiUnitOrders.cancelAndReturnOrders", ground);
}

TEST_F(EveryCall, OfTheAgora) {
    change([](World&, Record& player) { player["battle_points"] = 100; });
    ask("ApiBuildingPlace.getCulture");
    ask("ApiBuildingPlace.startCelebrationExpressive", {{"celebrate_type", "triumph"}});
}

}  // namespace
}  // namespace korvadia::practice
