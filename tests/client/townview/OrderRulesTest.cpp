/*
 * Checks the rules for orders without opening the town view: how time is counted, when a
 * construction is blocked, what buying, halving and cancelling do, and how units are sorted by
 * home and place. The tests that change orders call the models directly, answer the dialogs with
 * taps and call rest() before they read the result. The helpers of the fixture read the models
 * again on each call, so indexes refer to the list as it is at that moment.
 */
#include "models/town/OrderRules.h"

#include "models/academy/BuildingAcademyModel.h"
#include "models/academy/ResearchesModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "models/units/AUnitsModel.h"
#include "models/units/UnitOrderModel.h"
#include "models/units/UnitsModel.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ElementsAre;

class TownOrders : public GameTest {
protected:
    int town() { return get<TownModel>().get_activeTownId(); }
    UnitOrderModel::Orders recruits() { return get<UnitOrderModel>().getUnitOrdersForTown(town()); }
    int atHome(const char* unit) { return get<UnitsModel>().getUnitsOfTownInTown(town())->at(unit); }
};

// The order keeps its times in seconds, while timeAt() takes milliseconds. At 1'050'999 the clock
// counts as second 1050, so 50 of 200 seconds are over: 150 are left and 25 percent are done. Just
// before the beginning the time left stays at the full 200 instead of 201, and after the end it
// stays at 0.
TEST(OrderTime, CountsFromItsBeginningByAClockRoundedDown) {
    ResearchOrderQueueItem order;
    order.createdAtUTC = 1000;
    order.completedAtUTC = 1200;
    const struct {
        double now;
        int left, percent;
        bool waits;
    } cases[] = {
        {999'999, 200, 0, true}, {1'000'000, 200, 0, false}, {1'050'999, 150, 25, false}, {1'300'000, 0, 100, false}};
    for (const auto& [now, left, percent, waits] : cases) {
        const OrderTime time = order.timeAt(now);
        EXPECT_EQ(std::tie(time.secondsLeft, time.percent, time.isWaiting), std::tie(left, percent, waits)) << now;
    }
}

TEST_F(TownOrders, AConstructionIsBlockedByWhatDoesNotStandYet) {
    enter(R"({"towns": [{"buildings": {"main": 1, "barracks": 1}}]})");
    // Each call builds its own item, and only the missing dependencies given here are set on it.
    const auto isBlocked = [&](const char* type, bool isTearDown, std::vector<BuildingDependency> missing = {}) {
        const auto order = make<BuildingOrder>();
        order->townId = town();
        order->itemType = type;
        order->isTearDown = isTearDown;
        BuildingOrderQueueItem item(order, 1);
        item.missingDependencies = std::move(missing);
        return get<OrderRules>().stateOf(item).isBlocked;
    };
    // Both constructions are passed with no missing dependency, yet one is blocked and the other
    // is not, so the verdict also depends on the building type.
    EXPECT_FALSE(isBlocked("lumber", false));
    EXPECT_TRUE(isBlocked("barracks", false));
    // A tear-down ignores a building level that is not reached, but it still has to wait for an
    // earlier order of the same building.
    EXPECT_FALSE(isBlocked("barracks", true, {{"main", 2}}));
    EXPECT_TRUE(isBlocked("barracks", true, {{"barracks", BuildingDependency::WAITS_FOR_EARLIER_ORDER}}));
}

TEST_F(TownOrders, RecruitsAreBoughtHalvedAndCancelled) {
    enter("grown");
    auto& recruitment = get<ActivitiesRecruitmentModel>();
    std::vector<std::pair<std::string, bool>> rows;
    for (const auto& row : recruitment.getIOrdersFromUnitOrderQueueVOs(recruits()))
        rows.emplace_back(row->itemType, row->get_cancelable());
    EXPECT_THAT(rows, ElementsAre(std::pair("sword", false), std::pair("slinger", true), std::pair("bireme", true)));

    recruitment.setlastUnitBasedOnUnitType("ground");
    // Index 1 is the slinger order here. Once it is cancelled the list closes up, and the same
    // index means the bireme order below.
    recruitment.cancelOrder(*recruits()[1]);
    for (const char* refund : {"300", "400", "100"}) see(refund);
    tap("OK");
    rest();
    ASSERT_EQ(recruits().size(), 2u);

    const int end = recruits()[1]->completedAtUTC;
    recruitment.speedupOrder(*recruits()[1]);
    see("Reduce recruitment time by 50% for 20 gold?");
    tap("OK");
    rest();
    // The end moves forward by 2700 seconds. The tolerance of 10 covers the time that passes while
    // the dialog is answered.
    EXPECT_NEAR(recruits()[1]->completedAtUTC, end - 2700, 10);

    EXPECT_EQ(get<OrderRules>().stateOf(*recruits()[0]).price, 30);
    get<OrderRules>().instantBuy(*recruits()[0], 30);
    see("Train all units immediately");
    tap("OK");
    rest();
    EXPECT_EQ(atHome("sword"), 135);
    // The world starts with 2000 gold: 20 for the halving and 30 for the purchase leave 1950.
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 1950);
}

TEST_F(TownOrders, AResearchThatIsBeingBoughtIsNotOfferedAgain) {
    enter("grown", R"({"records": {"research_orders": [
        {"town": 0, "research_type": "hoplite", "created_in": -10, "to_be_completed_in": 200}]}})");
    const auto order = get<BuildingAcademyModel>().getIOrderListFromResearchOrders(
        get<ResearchOrderModel>().getResearchOrdersForTown(town()))[0];
    // Empties the list of calls, so that the count below covers the purchase alone.
    takeCalls();
    get<OrderRules>().instantBuy(*order, 0);
    // Asked before rest(), while the purchase is still under way. The order itself is unchanged at
    // this point, so the rules have to remember that it is being bought.
    EXPECT_FALSE(get<OrderRules>().stateOf(*order).canBeBought());
    rest();
    EXPECT_THAT(takeCalls(), Contains("ApiResearchOrder.buyInstant").Times(1));
    EXPECT_TRUE(get<ResearchesModel>().isResearchedInTown("hoplite", town()));
}

TEST_F(TownOrders, UnitsAreKnownByHomeAndPlace) {
    enter("two-towns");
    auto& units = get<UnitsModel>();
    units.initialize(JsonValue::parse(R"({"town_units": [
        {"id": 5, "home_town_id": 12, "current_town_id": 12, "militia": 9},
        {"id": 7, "home_town_id": 12, "current_town_id": 12, "minotaur": 1, "harpy": 1, "catapult": 2, "bireme": 3,
         "slinger": 0, "sword": 20, "same_island": true},
        {"id": 8, "home_town_id": 12, "current_town_id": 40, "colonize_ship": 1},
        {"id": 9, "home_town_id": 12, "current_town_id": null, "colonize_ship": 1}],
        "supporting_units": [{"id": 10, "home_town_id": 55, "current_town_id": 13, "sword": 4}]})"));
    EXPECT_EQ(units.getUnitsOfTownInTown(12)->size(), 6u);
    // The swords in town 13 belong to town 55. They are found by place, as in the next line, but
    // not as units of town 13 itself.
    EXPECT_FALSE(units.getUnitsOfTownInTown(13));
    EXPECT_EQ(units.getUnitsInTown(13)->at("sword"), 4);
    // Record 8 has another town as its place and counts as stationed there, while record 9 has
    // null and counts as travelling. Both colony ships are therefore away from home.
    EXPECT_THAT(units.getUnitsAwayFromTownStationed(12), ElementsAre(testing::Key(8)));
    EXPECT_THAT(units.getUnitsAwayFromTownTravelling(12), ElementsAre(testing::Key(9)));
    EXPECT_FALSE(units.isColonizeShipInTown(12));

    TownVo home;
    home.id = 12;
    home.godType = "zeus";
    std::vector<std::string> attackers;
    for (const auto& unit : units.getUnitsForAttackSpotInTown(home)) attackers.push_back(unit->id);
    // The swords come first although the record names the minotaur before them, so the result has
    // an order of its own. The harpy, the catapults, the ships and the militia are left out, as is
    // the slinger with a count of 0.
    EXPECT_THAT(attackers, ElementsAre("sword", "minotaur"));
}

}  // namespace
}  // namespace korvadia
