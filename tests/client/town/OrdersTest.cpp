/*
 * These tests follow orders that take time: buildings in a queue, units in training and
 * celebrations. Building orders arrive as server records, are kept by town in the order in which
 * they end, and are turned by a factory into the rows that a queue shows. In the other direction,
 * the model sends the player's wishes to the server and remembers for which order gold is being
 * spent. Moments in the records are seconds, while the methods that take the current time want
 * milliseconds. A heartbeat makes the client ask the server when something is due.
 */
#include "models/agora/Celebrations.h"
#include "models/buildings/BuildingBuildData.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingOrdersFactory.h"
#include "models/buildings/BuildingsModel.h"
#include "models/premium/PremiumRequestSignals.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class OrdersTest : public ToldWorld {
protected:
    // Sets the building orders of town 1: "farm", or "-farm" for a demolition. Each takes a second longer than the one
    // before.
    void order(const std::vector<std::string>& buildings) {
        // The ids start at 1 again with every call, so a second call overwrites orders with the
        // same ids and leaves any higher ones. Reset the model in between to start from an empty
        // queue.
        int id = 0;
        for (const auto& building : buildings) {
            // The flag is also used as the position for substr() below: "-farm" is cut from 1 and
            // gives "farm", while "farm" is taken from 0.
            const bool isTearDown = building.starts_with('-');
            ++id;
            change("BuildingOrder", JsonValue::object()
                                        .set("id", id)
                                        .set("town_id", 1)
                                        .set("building_type", building.substr(isTearDown))
                                        .set("tear_down", isTearDown)
                                        .set("to_be_completed_at", NOW + id)
                                        .view()
                                        .write());
        }
    }
    // The rows of the queue, such as "farm 4-5". "!" means that the order waits for another, "$" that gold can finish
    // it, and "x" that it can be cancelled.
    std::vector<std::string> queue() {
        // A building without an entry here gets no row, which the test with the temple relies on.
        const auto buildData = BuildingBuildData::parse(
            JsonValue::parse(R"({"building_data":{"farm":{},"docks":{},"main":{},"casino":{}}})"));
        std::vector<std::string> rows;
        // The town's buildings are dereferenced, so a test must have entered a world with levels
        // for town 1 before it calls queue().
        for (const auto& item : BuildingOrdersFactory::createBuildingIOrderList(
                 model.getBuildingOrdersForTown(1), *buildData, *get<BuildingsModel>().getBuildingsForTown(1),
                 NOW * 1000.0)) {
            const auto row = as<BuildingOrderQueueItem>(item);
            rows.push_back(row->get_buildingId() + " " + std::to_string(row->levelFrom) + "-" +
                           std::to_string(row->levelTo) + (row->missingDependencies.empty() ? "" : "!") +
                           (row->isInstantbuyable ? "$" : "") + (row->get_cancelable() ? "x" : ""));
        }
        return rows;
    }

    BuildingOrderModel& model = get<BuildingOrderModel>();
};

TEST_F(OrdersTest, TheFirstToEndComesFirst) {
    // Order 5 ends at 900 and so comes before order 7, which ends at 1000. Order 6 belongs to
    // another town, and the record without an id is left out.
    enter(R"({"building_orders":[{"id":7,"town_id":1,"building_type":"farm","to_be_completed_at":1000,"created_at":400},
        {"id":5,"town_id":1,"building_type":"main","to_be_completed_at":900},{"id":6,"town_id":2},{"town_id":1}]})");
    const auto ids = [&] {
        std::vector<int> ids;
        for (const auto& order : model.getBuildingOrdersForTown(1)) ids.push_back(order->id);
        return ids;
    };
    EXPECT_THAT(ids(), ElementsAre(5, 7));
    EXPECT_EQ(model.getActiveOrderForTown(1)->id, 5);
    // The full duration is the end minus the start, 1000 - 400 = 600 seconds.
    EXPECT_EQ(model.getBuildingOrder(1, "farm")->get_completeOrderTimeInSeconds(), 600);
    EXPECT_EQ(model.getBuildingOrder(1, "hide"), nullptr);
    // The same id moves the order instead of adding one: it now ends at 1100, behind order 7.
    change("BuildingOrder", R"({"id":5,"town_id":1,"building_type":"main","to_be_completed_at":1100})");
    EXPECT_THAT(ids(), ElementsAre(7, 5));
    remove("BuildingOrder", 7);
    // Removing an order that is not known must leave the list as it is.
    remove("BuildingOrder", 99);
    EXPECT_THAT(ids(), ElementsAre(5));
    EXPECT_EQ(model.getActiveOrderForTown(3), nullptr);
}

TEST_F(OrdersTest, ABrokenOrderLeavesTheOthers) {
    // The id -1 is refused, and the valid order beside it must still be read.
    enter(R"({"building_orders":[{"id":-1,"town_id":1},{"id":5,"town_id":1}],"towns":{"1":{"id":1}}})");
    EXPECT_EQ(model.getNumberOfRunningOrdersForTown(1), 1);
}

TEST_F(OrdersTest, AListThatWasHandedOutOutlivesAChange) {
    order({"farm", "main"});
    // The list is fetched before the removal and must keep both orders, while the model already
    // counts one. Code that walks through such a list can thus cause a change without losing its
    // place.
    const auto& orders = model.getBuildingOrdersForTown(1);
    remove("BuildingOrder", 1);
    EXPECT_EQ(model.getNumberOfRunningOrdersForTown(1), 1);
    ASSERT_EQ(orders.size(), 2);
    EXPECT_EQ(orders[0]->itemType, "farm");
}

TEST_F(OrdersTest, HugeLevelsAndMomentsStayInBounds) {
    // The numbers are the largest that fit into a 32-bit int. The duration would be 2147483647 + 9
    // and the next level one more than the maximum, so both have to stop at that limit instead of
    // overflowing.
    enter(R"({"feature_flags":{},"data_buildings":{"farm":{}},"town_buildings":[{"id":1,"farm":2147483647}],
        "building_orders":[{"id":1,"town_id":1,"building_type":"farm","to_be_completed_at":2147483647,"created_at":-9}]})");
    EXPECT_EQ(model.getActiveOrderForTown(1)->get_completeOrderTimeInSeconds(), 2147483647);
    EXPECT_THAT(queue(), ElementsAre("farm 2147483647-2147483647$x"));
}

TEST_F(OrdersTest, AQueueTellsWhatWaitsForWhat) {
    enter(R"({"feature_flags":{},"data_buildings":{"docks":{"dependencies":{"main":5}}},
        "town_buildings":[{"id":1,"farm":4,"main":4,"casino":1}]})");
    // Levels build on the rows before: farm 4 goes to 5, and a second farm order goes from 5 to 6
    // and waits for the first. Of several orders, the last one alone can be cancelled. Docks need
    // main 5, so with main 4 gold cannot finish them, but with an order for main ahead it can. In
    // the last case casino is no known building and temple has no build data, so both rows are
    // left out.
    const struct {
        std::vector<std::string> orders, rows;
    } cases[] = {
        {{}, {}},
        {{"farm"}, {"farm 4-5$x"}},
        {{"farm", "farm"}, {"farm 4-5$", "farm 5-6!$x"}},
        {{"-farm", "farm"}, {"farm 4-3$", "farm 3-4!$x"}},
        {{"docks"}, {"docks 0-1x"}},
        {{"main", "docks"}, {"main 4-5$", "docks 0-1$x"}},
        {{"-docks"}, {"docks 0--1$x"}},
        {{"farm", "casino", "temple"}, {"farm 4-5$x"}},
    };
    for (const auto& [orders, rows] : cases) {
        order(orders);
        EXPECT_EQ(queue(), rows) << testing::PrintToString(orders);
        // Otherwise order 2 of a longer case would still stand in the queue of a shorter one.
        model.reset();
    }
}

TEST_F(OrdersTest, AreGivenToTheServer) {
    model.build("farm");
    // The third argument stays in the client: the call carries the building and the choice of
    // gold.
    model.build("farm", true, true);
    model.tearDown("wall");
    // The number is a town, not an order, as target_town_id in the call shows.
    model.cancelLastOrder(4);
    EXPECT_THAT(takeCalls(), ElementsAre(R"(ApiBuildingOrder.buildUp {"building_id":"farm","build_for_gold":false})",
                                         R"(ApiBuildingOrder.buildUp {"building_id":"farm","build_for_gold":true})",
                                         R"(ApiBuildingOrder.tearDown {"building_id":"wall"})",
                                         R"(ApiBuildingOrder.cancel {"target_town_id":4})"));
}

TEST_F(OrdersTest, TellsWhetherGoldWasSpent) {
    // One counter hears both success and failure, so each finished payment must raise it by
    // exactly one.
    model.premiumUsedForOrderSignal.add(&ear, &Ear::hear);
    get<PremiumRequestFailedSignal>().add(&ear, &Ear::hear);
    model.speedupBuildingOrder(3);
    // The order counts as being paid from the request until the answer, whether that is a success,
    // a refusal or the end of the world.
    EXPECT_TRUE(model.isPayingFor(3));
    EXPECT_THAT(takeCalls(), ElementsAre(R"(ApiBuildingMain.finishForGold {"order_id":3})"));
    answer("{}");
    EXPECT_EQ(ear.times, 1);
    EXPECT_FALSE(model.isPayingFor(3));
    model.instantBuyBuildingOrder(3, 50);
    EXPECT_THAT(takeCalls(), ElementsAre(R"(ApiBuildingOrder.buyInstant {"order_id":3,"costs":50})"));
    refuse("Too poor");
    EXPECT_EQ(ear.times, 2);
    model.speedupBuildingOrder(3);
    leave();  // leaving the world drops the answer
    EXPECT_FALSE(model.isPayingFor(3));
}

TEST_F(OrdersTest, TheServerIsAskedWhenAnOrderIsDue) {
    enter(towns({town(1)}), 1);
    // The farm order ends one second after NOW. Half a second is too early to ask, and after three
    // seconds in all the question must have been sent.
    order({"farm"});
    change("Celebration", R"({"id":1,"town_id":1,"celebration_type":"party","finished_at":1700000005})");
    get<HeartbeatModel>().startHeartbeat();
    loop.advance(500);
    EXPECT_THAT(takeCalls(), IsEmpty());
    loop.advance(2500);
    EXPECT_THAT(takeCalls(), testing::Contains(testing::HasSubstr("mobileDummyFetch")));
    remove("BuildingOrder", 1);
    remove("Celebration", 1);
    leave();
    // Empties the list, so that the check below sees just the calls made after leaving. The
    // heartbeat still runs during that minute and must not ask for a world that is gone.
    takeCalls();
    loop.advance(60000);
    EXPECT_THAT(takeCalls(), IsEmpty());
    get<HeartbeatModel>().stopHeartbeat();
}

TEST_F(OrdersTest, UnitsAreTrainedOneAfterAnother) {
    const auto order = UnitOrderQueueItem::parse(JsonValue::parse(
        R"({"id":4,"unit_type":"sword","count":10,"units_left":3,"created_at":100,"to_be_completed_at":700,
        "refund_for_single_unit":{"wood":5,"favor":2,"pop":1}})"));
    // Ten units in 600 seconds take 60 seconds each, and a unit that has been started still counts
    // as left. At 100.5 there are 599.5 seconds left, which gives 10, at 641 there are 59, which
    // gives 1, and from 700 on the result is 0. The units_left of the record, 3, plays no part in
    // this.
    const std::pair<double, int> cases[] = {{100.5, 10}, {640, 1}, {641, 1}, {700, 0}, {900, 0}};
    for (const auto& [second, left] : cases) EXPECT_EQ(order->calculateUnitsLeft(second * 1000), left) << second;
    EXPECT_EQ(order->refunds->favor * 10 + order->refunds->population, 21);
    order->speedupThreshold = 20;
    // With this threshold 61 is enough and 60 is not, so the limit itself is excluded.
    EXPECT_TRUE(order->isAbleToSpeedUpOrder(61));
    EXPECT_FALSE(order->isAbleToSpeedUpOrder(60));

    // Three units in two seconds leave less than one second for each. In whole seconds that is 0,
    // which must not be used as a divisor, so the result is 0.
    const auto strange = UnitOrderQueueItem::parse(
        JsonValue::parse(R"({"unit_type":"dragon","count":3,"created_at":1,"to_be_completed_at":3})"));
    EXPECT_EQ(strange->calculateUnitsLeft(0), 0) << "less than a second for each";
    EXPECT_EQ(strange->get_textureId(), "unknown_unit");
    EXPECT_EQ(strange->refunds, nullptr);
}

TEST_F(OrdersTest, SecondsLeftAreRounded) {
    BaseOrderQueueItem row;
    row.completedAtUTC = 700;
    // Half a second left counts as 0 and a millisecond more as 1, as if the current time were
    // rounded first: 699.5 becomes 700, and 699.499 becomes 699.
    const std::pair<double, int> cases[] = {{699'500, 0}, {699'499, 1}, {100'000, 600}};
    for (const auto& [ms, left] : cases) {
        row.setCurrentTime(ms);
        EXPECT_EQ(row.secondsLeftFromCompleteOrderTime, left) << ms;
    }
}

TEST_F(OrdersTest, CelebrationsBelongToATown) {
    enter(R"({"celebrations":[{"id":1,"town_id":3},{"id":2,"town_id":3},{"id":3,"town_id":4}]})");
    auto& celebrations = get<CelebrationsModel>();
    EXPECT_EQ(celebrations.getCelebrationsForTown(3).size(), 2u);
    EXPECT_THAT(celebrations.getCelebrationsForTown(9), IsEmpty());

    const auto agora = AgoraData::parse(JsonValue::parse(R"({"celebrations":{
        "party":{"needed_academy":5,"needed_resources":{"wood":1000},"needed_gold":50},
        "triumph":{"needed_kill_points_per_level":300},
        "theater":{"needed_resources":{"wood":10,"stone":10,"iron":11}}}})"));
    const auto isPayable = [&](const char* type, const ResourcesVo& stock) {
        return agora->getCelebrationData(type)->hasSufficientResourcesToStart(stock);
    };
    // When gold is asked for, it alone decides: 50 is enough with no wood, and 49 is too little
    // with 9999.
    EXPECT_TRUE(isPayable("party", ResourcesVo(0, 0, 0, 50))) << "the gold decides";
    EXPECT_FALSE(isPayable("party", ResourcesVo(9999, 0, 0, 49)));
    // This one is paid with kill points, so no stock of resources can be sufficient.
    EXPECT_FALSE(isPayable("triumph", ResourcesVo(9999, 9999, 9999, 999)));
    EXPECT_TRUE(isPayable("theater", ResourcesVo(10, 10, 11)));
    EXPECT_FALSE(isPayable("theater", ResourcesVo(10, 10, 10)));
    // Even level 30 does not help here, so the theater depends on something other than the
    // academy. The party does go by the academy's level: 5 is enough and 4 is not.
    EXPECT_TRUE(agora->getCelebrationData("theater")->hasUnfulfilledBuildingDependencies(30, false));
    EXPECT_FALSE(agora->getCelebrationData("party")->hasUnfulfilledBuildingDependencies(5, false));
    EXPECT_TRUE(agora->getCelebrationData("party")->hasUnfulfilledBuildingDependencies(4, false));
    // The list keeps a fixed place for each kind, so one that the server does not offer is null
    // there and has to be checked before use.
    EXPECT_EQ(agora->get_celebrationsAsList()[1], nullptr) << "no games";
}

}  // namespace
}  // namespace korvadia
