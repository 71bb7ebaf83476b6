/*
 * Plays orders through the town view: bars that count down, buttons that buy or finish, and the
 * dialogs behind them. Each test enters a world, selects a building and compares the bar, the menu
 * and the gold with what is expected. Faults added to the practice servers refuse, cut or delay
 * calls, which separates what the client does by itself from what it learns by an answer. Where
 * calls or sounds are counted, they are taken once beforehand to drop the older ones.
 */
#include "client/townview/TownViewFixture.h"
#include "models/academy/ResearchesModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/player/PlayerModel.h"
#include "models/premium/InstantBuyModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/quests/QuestModel.h"
#include "models/units/UnitOrderModel.h"
#include "screens/town/ActivityButtonFrame.h"
#include "server/time/HeartbeatModel.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::UnorderedElementsAre;

TEST_F(TownView, OrdersCountDownAndAreBoughtAtOnce) {
    enterTown("two-towns");
    EXPECT_FALSE(find<ActivityButtonFrame>());
    auto& orders = get<BuildingOrderModel>();
    for (const char* building : {"lumber", "stoner"}) orders.build(building, true);
    pass(0.05);
    EXPECT_THAT(barOf("lumber"), ElementsAre("7", "00:09:30"));
    // Only the order that is running changes the picture of its building to the one for
    // construction.
    EXPECT_THAT(picturesOf(sprite("lumber")), ElementsAre("lumber_1_c"));
    EXPECT_THAT(picturesOf(sprite("stoner")), Contains("stoner_1_1")) << "the second order waits";
    pass(20);
    EXPECT_THAT(barOf("stoner"), ElementsAre("6", "00:16:56"));
    EXPECT_THAT(textsOf(find<ActivityButtonFrame>()), ElementsAre("2"));

    select("stoner");
    EXPECT_THAT(menu(), ElementsAre("Quarry", "Level 5", "Info", "Upgrade", "Enter"));
    // Selecting the building adds the third text, 5, which is the price on the buy button.
    EXPECT_THAT(barOf("stoner"), UnorderedElementsAre("6", "00:16:56", "5"));
    // The fault hits the first purchase only. That is why the loop expects 500 gold after the
    // first round and 495 after the second.
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiBuildingOrder.buyInstant"});
    for (const int gold : {500, 495}) {
        // Taken in each round, so the sounds checked after the loop are those of the successful
        // purchase.
        game().takeSounds();
        tap(buyButton());
        see("complete construction for 5 gold?");
        tap("OK");
        rest();
        EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), gold);
    }
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr("started 005008")).Times(1));
    EXPECT_THAT(menu(), Contains("Level 6"));
    EXPECT_THAT(barOf("stoner"), IsEmpty());

    select("lumber");
    // In the bar of a selected building the time is the third text. One second above five minutes
    // the order still costs 5 gold, and one second later the button says Free.
    ASSERT_TRUE(script().player.await([&] { return barOf("lumber").at(2) == "00:05:01"; }, 600));
    EXPECT_THAT(barOf("lumber"), Contains("5"));
    pass(1);
    tap("Free");
    rest();
    EXPECT_THAT(menu(), Contains("Level 7"));
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 495);
    // Both orders are finished by now, and the button with their number goes with the last one.
    EXPECT_FALSE(find<ActivityButtonFrame>());

    // A trip to the map has to drop the selection in the view, in the model and in the highlighted
    // picture alike.
    tap("Map");
    tap("City");
    rest();
    EXPECT_THAT(menu(), IsEmpty());
    EXPECT_EQ(get<TownOverviewModel>().get_selectedBuildingId(), TownOverviewModel::NO_BUILDING_SELECTED);
    EXPECT_THAT(picturesOf(find<TownOverview>()), Not(Contains("building_highlight")));
}

TEST_F(TownView, AGoldButtonThatMovesUnderTheFingerTakesNoTap) {
    enterTown("grown", R"({"records": {"building_orders": [
        {"town": 0, "building_type": "barracks", "tear_down": false, "created_in": -60, "to_be_completed_in": 30},
        {"building_type": "hide"}]}})");
    select("barracks");
    // The place is kept while the free button is there, because a gold button appears at the same
    // point once the order ends.
    const Point free = script().player.placeOfText("Free");
    ASSERT_TRUE(script().player.await([&] { return !shows("Free"); }, 60));
    // Inside the loop its counter hides the function tap(), so the player's finger is used
    // directly. Both touches fall within about 0.3 seconds of the change and must not open the
    // question about gold.
    for (int tap = 0; tap < 2; ++tap) {
        script().player.touch({free}, 0.05);
        pass(0.1);
    }
    EXPECT_FALSE(shows("gold?"));
    // After this further wait the same point takes a tap again, which shows that the button really
    // is there.
    pass(0.5);
    tap(free);
    see("gold?");
}

TEST_F(TownView, FewerRecruitsAreToComeWhileThePlayerLooks) {
    enterTown("grown");
    // Finds the bar of the ground units among all bars by the type of its order. Without such a
    // bar the words are empty, and the expectation fails instead of the lookup.
    const auto recruits = [&] {
        bringIntoView(sprite("barracks")->get_buildingData().buildingInfoPosition);
        for (auto* bar : inTown<TownOverviewItemProgressBar>())
            if (const auto order = as<UnitOrderQueueItem>(bar->get_order()); order && order->unitType == "ground")
                return textsOf(bar);
        return Words();
    };
    EXPECT_THAT(recruits(), Contains("15"));
    servers().add({.kind = practice::Fault::Cut, .times = 9});  // no news arrive
    // Long enough for one of the fifteen units to be finished. With the servers cut off, the
    // client has to work out the new number from the time alone.
    pass(310);
    EXPECT_THAT(recruits(), Contains("14"));
}

TEST_F(TownView, ATapThatSentNothingLeavesTheButtonEnabled) {
    enterTown("grown", R"({"gold": 1})");
    select("lumber");
    // One gold is less than the price, so this tap leads to the offer of gold instead of a
    // purchase.
    tap(buyButton());
    tap("Buy gold now!");
    takeWays();
    EXPECT_TRUE(buyButton()->get_isEnabled());

    // Set in the client's model alone. The tap is then answered without any call to the server,
    // and the button must not stay disabled as if it were waiting for one.
    get<TownModel>().get_activeTown()->isBeingConquered = true;
    takeCalls();
    tap(buyButton());
    rest();
    back();
    EXPECT_THAT(takeCalls(), Not(Contains("ApiBuildingOrder.buyInstant")));
    EXPECT_TRUE(buyButton()->get_isEnabled());

    // Forgets the known prices. The bar must then show no button at all.
    get<InstantBuyModel>().reset();
    pass(1);
    EXPECT_THAT(all<KorvaButton>(find<TownOverview>()), IsEmpty()) << "an unknown price is not free";
}

TEST_F(TownView, APurchaseWhoseAnswerIsLostShowsAllTheSame) {
    enterTown("grown");
    select("lumber");
    // The label has to be a number here: a free order would make the conversion throw.
    const int price = std::stoi(buyButton()->get_label());
    servers().add({.kind = practice::Fault::Cut, .call = "ApiBuildingOrder.buyInstant"});
    tap(buyButton());
    tap("OK");
    see("Retry");
    // The purchase has already been carried out although its answer was cut off. Declining the
    // retry must therefore still lead to the new level and the reduced gold.
    tap("Cancel");
    rest();
    EXPECT_THAT(barOf("lumber"), IsEmpty());
    EXPECT_THAT(menu(), Contains("Level 31"));
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 2000 - price);
}

TEST_F(TownView, APurchaseUnderWayAtTheLogoutHoldsUpNoLaterOne) {
    enterTown("grown");
    for (const auto& [building, orders] :
         {std::pair("lumber", "ApiBuildingOrder"), {"academy", "ApiResearchOrder"}, {"docks", "ApiUnitOrder"}}) {
        select(building);
        const std::string call = std::string(orders) + ".buyInstant";
        servers().add({.kind = practice::Fault::Refuse, .call = call});
        // Holds the answer back for 3000 milliseconds, so the purchase is still open when the
        // player logs out 0.5 seconds after the tap.
        servers().add({.kind = practice::Fault::Delay, .milliseconds = 3000, .call = call});
        tap(buyButton());
        tap("OK");
        pass(0.5);
        EXPECT_FALSE(buyButton()->get_isEnabled()) << building;
        play("logout\n wait 5");
        EXPECT_FALSE(find<BuildingOverlayMenu>() || find<ActivityButtonFrame>());
        enter();
        open("TownOverview");
        rest();
        select(building);
        // A mark of the purchase that survived the logout would leave the button disabled here.
        EXPECT_TRUE(buyButton()->get_isEnabled()) << building;
    }
}

TEST_F(TownView, AnImminentAttackBlocksTheRecruitsOfItsTownAlone) {
    enterTown("grown");
    const int now = get<HeartbeatModel>().get_currentServertimeInSec(), here = get<TownModel>().get_activeTownId();
    // Tells the world of a block on instant buying. Both limits are offsets in seconds from the
    // server time read at the beginning of the test.
    const auto block = [&](int town, int from, int until) {
        inWorld([&](practice::World& world) {
            world.changed(get<PlayerModel>().playerId, "FeatureBlock", town,
                          {{"id", town},
                           {"feature_type", "instant_buy"},
                           {"town_id", town},
                           {"blocked_from", now + from},
                           {"blocked_until", now + until}});
        });
    };
    block(here, 10, 30);
    // The block of the other town is already in force, so the enabled button that follows shows
    // that it does not count here.
    block(here + 1, -10, 100);
    get<DoDummyFetchSignal>().dispatch();
    select("docks");
    EXPECT_TRUE(buyButton()->get_isEnabled());
    // About 12 seconds in, the time lies between 10 and 30, and the units can't be bought. The
    // research in the same town still can.
    pass(12);
    EXPECT_FALSE(buyButton()->get_isEnabled());
    select("academy");
    EXPECT_TRUE(buyButton()->get_isEnabled());
    select("docks");
    // Now more than 32 seconds are over and the block has ended, without any further news being
    // needed.
    pass(20);
    EXPECT_TRUE(buyButton()->get_isEnabled());
}

// These celebrations exist only in the client, so the server never reports their end.
TEST_F(TownView, TheGuidedQuestIsAskedAboutOnceForEachEnd) {
    enterTown("two-towns");
    const auto pollsAfterAnEnd = [&] {
        const auto party = make<Celebration>();
        // The party ends two seconds from now, and the 25 seconds that pass below leave room for
        // all the polls that follow its end.
        party->completedAtUTC = get<HeartbeatModel>().get_currentServertimeInSec() + 2;
        find<TownOverview>()->set_celebrations({party});
        takeCalls();
        pass(25);
        return std::ranges::count(takeCalls(), "ApiNotifications.mobileDummyFetch");
    };
    // Without the guided quest the end of a celebration causes no poll.
    EXPECT_EQ(pollsAfterAnEnd(), 0);
    get<QuestModel>().update(JsonValue::parse(R"({"progressable_id": "StartTutorialQuest", "state": "running"})"));
    ASSERT_TRUE(get<QuestModel>().get_isTutorialGuidanceActive());
    EXPECT_EQ(pollsAfterAnEnd(), 5);
    // A second party gets its own five polls, so the count starts again with each end.
    EXPECT_EQ(pollsAfterAnEnd(), 5);
}

TEST_F(TownView, OrdersOfUnknownThingsAndTimesDoNoHarm) {
    enterTown("two-towns");
    // The two times span 4294967294 seconds, more than a signed 32-bit number can hold, so the
    // difference must not be taken in that type.
    const auto order = [&](const std::string& members) {
        return JsonValue::parse(R"({"created_at": -2147483647, "to_be_completed_at": 2147483647, "town_id": )" +
                                std::to_string(get<TownModel>().get_activeTownId()) + ", " + members + "}");
    };
    get<BuildingOrderModel>().update(order(R"("id": 1, "building_type": "pyramid")"));
    get<BuildingOrderModel>().update(order(R"("id": 2, "building_type": "wall", "tear_down": true)"));
    get<ResearchOrderModel>().update(order(R"("id": 3, "research_type": "gunpowder")"));
    get<UnitOrderModel>().update(order(R"("id": 4, "unit_type": "dragon", "kind": "ground", "units_left": -1)"));
    get<UnitOrderModel>().update(order(R"("id": 5, "unit_type": null, "kind": "flying")"));
    pass(2);
    // Five orders are told, but only three get a bar; the other two are left out without
    // disturbing the view.
    EXPECT_EQ(inTown<TownOverviewItemProgressBar>().size(), 3u);
    // The town still has to react to taps after all these orders.
    select("storage");
    EXPECT_THAT(menu(), Contains("Warehouse"));
}

TEST_F(TownView, ABarWaitsAtZeroUntilTheServerEndsItsOrder) {
    enterTown("grown", R"({"records": {"building_orders": [{"to_be_completed_in": 10}]}})");
    select("lumber");
    EXPECT_TRUE(get<TutorialUiRegistry>().getComponentByName(GuideViewNames::TOWN_OVERVIEW_PROGRESS_BAR));
    // While every call is refused the client can't learn that the order is finished. It keeps the
    // bar at zero and disables the button instead of removing them on its own.
    servers().add({.kind = practice::Fault::Refuse, .times = 1000});
    pass(12);
    EXPECT_THAT(barOf("lumber"), Contains("00:00:00"));
    EXPECT_FALSE(buyButton()->get_isEnabled());
    servers().clearFaults();
    // With the faults gone, the next news ends the order and its bar disappears.
    pass(10);
    EXPECT_THAT(barOf("lumber"), IsEmpty());
}

TEST_F(TownView, NoBarHidesAnother) {
    std::string orders;
    for (const char* building : {"barracks", "wall", "stoner", "hide", "lumber", "docks", "statue"})
        orders += std::string(orders.empty() ? "" : ",") + R"({"town": 0, "building_type": ")" + building +
                  R"(", "tear_down": true, "created_in": 0, "to_be_completed_in": 900, "wood": 0, "stone": 0, "iron": 0,
                     "building_time": 900, "cancel_refund": {"wood": 0, "stone": 0, "iron": 0}})";
    enterTown("grown", R"({"records": {"building_orders": [)" + orders + "]}}");
    for (const char* building : {"barracks", "hide", "docks"}) {
        select(building);
        const auto bars = inTown<TownOverviewItemProgressBar>();
        // Seven bars belong to the tear-downs above, and the other three to further orders of this
        // world. Bars out of view are counted too.
        ASSERT_EQ(bars.size(), 10u);
        // Every pair is compared in stage coordinates. It is done for each selection anew, because
        // a selected building's bar also holds a button and takes up other room.
        for (auto* one : bars)
            for (auto* other : bars)
                EXPECT_TRUE(one == other || one->boundsIn(nullptr).intersected(other->boundsIn(nullptr)).isEmpty());
    }
}

}  // namespace
}  // namespace korvadia
