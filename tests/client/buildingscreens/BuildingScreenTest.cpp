/*
 * Plays the building pages of a town against the practice servers and checks what the player sees,
 * how often the client asks, and what a late, refused or lost answer leaves behind. A test enters
 * a prepared world, opens a page, changes the practice world or the way a call is answered, lets
 * time pass, and then looks at texts, models and calls. The active town in TownModel is the state
 * that pages and helpers share. A fault has to be added before the step that causes its call, and
 * where opening a page makes the same call, the calls so far are dropped before counting.
 */
#include "messages/ErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/town/TownModel.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "screens/hide/HideScreen.h"
#include "support/GameTest.h"
#include "ui/choices/NumberField.h"
#include "widgets/buildings/ScrollableTable.h"
#include "widgets/resourcebars/TripleResourceBar.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class InsideABuilding : public GameTest {
protected:
    // Rests after the request, so the caller looks at a settled page. Tests that need the moment
    // in between dispatch the signal themselves.
    void goTo(std::string_view viewstateId) {
        get<NavigationSignal>().to(viewstateId);
        rest();
    }
    // Takes the place in the town list, not a town id, and does not rest, so a test can look at
    // the page before the new town's answer is in.
    void changeTown(int place) { get<TownModel>().set_activeTown(get<TownModel>().get_townList().at(place)); }
    void delay(const char* call, int milliseconds) {
        servers().add({.kind = Fault::Delay, .milliseconds = milliseconds, .call = call});
    }
    // Takes the calls in order to count them, so a second count starts afresh. The tests also use
    // takeCalls() alone for that, to leave out what opening a page has asked.
    long count(const std::string& call) { return std::ranges::count(takeCalls(), call); }
    int secondsUntilFull() {  // of wood, in the warehouse's page
        // The cast is unchecked and relies on the bars of the warehouse's triple bar being storage
        // bars, as only these have a countdown.
        const auto& wood = find<TripleStorageResourceBar>()->getResourceBar(Resource::WOOD);
        return static_cast<const StorageResourceBar&>(wood).get_countdown();
    }
    int woodAnHour() { return get<TownModel>().get_activeTown()->productionPerHour->get_wood(); }
};

TEST_F(InsideABuilding, TheWarehouseTellsItsNextLevel) {
    enter(R"({"towns": [{"buildings": {"storage": 6}}, {"buildings": {"storage": 35}}]})");
    open("StorageScreen");
    see("Warehouse capacity at level 7");
    // The second and fourth figures are a tenth of the first and third, rounded down: 3314 gives
    // 331 and 3871 gives 387.
    EXPECT_THAT(texts(), IsSupersetOf({"3314", "331", "3871", "387"}));
    play("town 1");
    see("Warehouse capacity at level 35");  // at the highest level the next one is the same
    const auto shown = texts();
    EXPECT_EQ(std::ranges::count(shown, std::to_string(get<TownModel>().get_activeTown()->storage)), 2);
}

TEST_F(InsideABuilding, TheWarehouseNeverMixesTwoTowns) {
    enter("two-towns");
    open("StorageScreen");
    pass(120);
    EXPECT_THAT(texts(), IsSupersetOf({"1203", "/ 3314"}));

    // The answer takes 200 seconds. After 100 the page must still show the first town as a whole,
    // both its maximum and its stock, and after 201 the second town's maximum of 2229.
    delay("ApiBuildingStorage.read", 200'000);
    changeTown(1);
    pass(100);
    const auto& stocks = *find<StorageResourceBar>();
    EXPECT_EQ(stocks.get_maximumAmount(), 3314);
    EXPECT_GE(stocks.get_currentAmount(), 650) << "the second town has about 500";
    pass(101);
    see("/ 2229");
}

TEST_F(InsideABuilding, APageThatCouldNotBeReadOffersAnotherTry) {
    enter("grown");
    for (const auto building : {ViewStates::BUILDING_STORAGE, ViewStates::BUILDING_HIDE, ViewStates::BUILDING_MINE,
                                ViewStates::BUILDING_THEATER}) {
        SCOPED_TRACE(building);
        play("fault refuse");
        goTo(building);
        see("This page could not be loaded.");
        pass(5);
        tap("Retry");
        seeNo("This page could not be loaded.");
    }
}

TEST_F(InsideABuilding, AnAnswerForAnotherBuildingOrTownIsDropped) {
    // Only the first town gets a theater, so the same page has to say "not available" once the
    // second town is active.
    enter("two-towns", R"({"towns": [{"buildings": {"theater": 1}}]})");
    delay("ApiTown.getBuildingLevelByType", 2000);
    get<NavigationSignal>().to(ViewStates::BUILDING_THEATER);
    pass(0.5);
    delay("ApiTown.getBuildingLevelByType", 5000);
    get<NavigationSignal>().to(ViewStates::BUILDING_TOWER);
    // Three seconds have gone by since the theater was asked for, so its answer, due after two, is
    // in. The tower's is due at 5.5 seconds, so the player must still be waiting and the theater's
    // answer must not end that.
    pass(2.5);
    EXPECT_TRUE(script().player.isKeptWaiting());
    see("Tower (not available)");

    goTo(ViewStates::BUILDING_THEATER);
    EXPECT_FALSE(shows("not available"));
    changeTown(1);
    see("Theater (not available)");
}

TEST_F(InsideABuilding, TheTimberCampListsItsYields) {
    enter("two-towns");
    goTo(ViewStates::BUILDING_LUMBER);
    EXPECT_THAT(texts(), IsSupersetOf({"with merchant", "6", "108", "140"}));

    // The advisor is hired in the practice world alone. The town model learns of the higher yield
    // with the answers that the next page brings, hence the move to the quarry before it is
    // checked.
    inWorld([](practice::World& world) {
        for (auto& [id, player] : world.table("players")) hireAdvisor(world, player, "trader", 3600);
    });
    goTo(ViewStates::BUILDING_QUARRY);
    EXPECT_EQ(woodAnHour(), 140);
    pass(7200);
    goTo(ViewStates::BUILDING_MINE);
    EXPECT_EQ(woodAnHour(), 108);
    // The advisor serves 3600 of the 7200 seconds, so the first hour yields 140 and the second
    // 108: 1200 + 140 + 108 = 1448. The margin of 1 covers the seconds that the steps themselves
    // take.
    EXPECT_NEAR(get<TownModel>().get_activeTown()->resources->get_wood(), 1200 + 140 + 108, 1);
}

TEST_F(InsideABuilding, AMineOpensAtItsOwnLevel) {
    enter("empire");
    for (const auto screen : {"ResourceBuildingScreen.lumberScreen", "BuildingInfoScreen"}) {
        SCOPED_TRACE(screen);
        open(screen);
        see("28");
        // The list has to be scrolled to the mine's level, which leaves the row of level 1 out of
        // sight.
        EXPECT_THAT(texts(), Not(Contains("1")));
        script().player.wheel({320, 500}, -40);
        see("40 (max.)");
        // Reading again must not scroll back to level 28, so the last row has to stay in view
        // after the signal.
        get<ReadAgainSignal>().dispatch();
        rest();
        EXPECT_TRUE(shows("40 (max.)")) << "the list does not move under the reader";
    }
}

TEST_F(InsideABuilding, TheTableOfYieldsKnowsTheHighestLevelOfEachMine) {
    enter("empire");
    auto* const table = show<LayoutGroup>()->add<ScrollableTable>(std::array<std::string, 3>{"Level", "Yield", "More"});
    table->resize(600, 600);
    std::vector<Ref<ResourceBuildingSingleLevelVo>> levels;
    for (int level = 1; level <= 3; ++level) levels.emplace_back(make<ResourceBuildingSingleLevelVo>())->level = level;
    // The same table is filled twice with the same three levels, so the second call has to take
    // the mark off level 3 and put it on level 2.
    for (const int highest : {3, 2}) {
        table->show(levels, highest);
        see(std::to_string(highest) + " (max.)");
    }
    EXPECT_FALSE(shows("3 (max.)"));
}

TEST_F(InsideABuilding, SilverIsHiddenOnce) {
    enter("two-towns");
    open("HideScreen");
    EXPECT_EQ(find<NumberField>()->get_number(), 325);
    delay("ApiBuildingHide.storeIron", 1000);
    // The place is looked up once and tapped twice while the answer is a second away, so the
    // second tap lands where the button was, whatever the page shows there by then.
    const Point store = script().player.placeOfName("store");
    tap(store);
    tap(store);
    see("325/1000");
    EXPECT_EQ(count("ApiBuildingHide.storeIron"), 1);
    // The first proposal, 325, is half of about 650. With 325 stored, 325 are left, and half of
    // that, 162.5, is rounded down.
    EXPECT_EQ(find<NumberField>()->get_number(), 162) << "half of what is left";

    servers().add({.kind = Fault::Refuse, .call = "ApiBuildingHide.storeIron"});
    tap("#store");
    pass(4);
    tap(find<NumberField>());
    key("backspace");
    // The letter is not taken, and the digits make a number above the 325 that are left, so the
    // field falls back to 325. Storing these as well gives 325 + 325 = 650.
    type("x999");
    EXPECT_EQ(find<NumberField>()->get_number(), 325);
    tap("#store");
    see("650/1000");
    changeTown(1);
    see("Cave (not available)");
}

TEST_F(InsideABuilding, HalfOfTheSilverIsProposedAsSoonAsThereIsSome) {
    enter("two-towns", R"({"towns": [{"resources": {"iron": 0}}]})");
    open("HideScreen");
    EXPECT_EQ(find<NumberField>()->get_number(), 0);
    pass(3600);
    // The page is left and reached again with back(). The 0 was a proposal and not the player's
    // choice, so it must give way to a new one, whereas a typed number is kept, as
    // ASpyReportLeadsBackToTheHide shows.
    goTo(ViewStates::BUY_GOLD_VIEW);
    rest();
    back();
    EXPECT_GT(find<NumberField>()->get_number(), 10);
}

TEST_F(InsideABuilding, SilverIsHiddenWhileThePageReadsByItself) {
    enter("two-towns");
    open("HideScreen");
    delay("ApiBuildingHide.getData", 5000);
    // The signal makes the page read again for five seconds without the player having asked. The
    // button must work during that time.
    get<BuildingsModel>().get_updateSignal().dispatch(get<TownModel>().get_activeTownId());
    tap("#store");
    EXPECT_EQ(count("ApiBuildingHide.storeIron"), 1);
}

TEST_F(InsideABuilding, NoSilverIsHiddenByOldFigures) {
    enter("two-towns", R"({"towns": [{"buildings": {"hide": 1}}, {"buildings": {"hide": 2}}]})");
    open("HideScreen");
    delay("ApiBuildingHide.getData", 5000);
    tap("#store");
    // The order itself is answered at once, but the page's new figures take five seconds. The
    // second tap falls two seconds into that wait and must send nothing, as it would rest on the
    // stock before the order.
    play("wait 2\n try tap #store\n wait 5");
    EXPECT_EQ(count("ApiBuildingHide.storeIron"), 1);

    servers().add({.kind = Fault::Refuse, .call = "ApiBuildingHide.getData"});
    changeTown(1);
    pass(5);
    // The second town's read was refused, so neither the first town's capacity nor a field to
    // order with may remain.
    EXPECT_FALSE(shows("/1000") || find<NumberField>());
    changeTown(0);
    see("/1000");
}

TEST_F(InsideABuilding, APageFollowsItsBuildingAsItGrows) {
    enter("two-towns");
    // Returns the texts from before the change, so each call below checks the old figure in its
    // result and the new one on the page afterwards. The page stays open throughout; it has to
    // follow the news by itself.
    const auto grow = [&](std::string_view viewstateId, const char* building, int level) {
        goTo(viewstateId);
        const auto before = texts();
        inWorld([&](practice::World& world) {
            auto& town = *world.find("towns", get<TownModel>().get_activeTownId());
            practice::setLevel(town, building, level);
            practice::tellBuildings(world, town);
        });
        // any answer brings the news of the change
        game().inTurn([&] { get<BuildingBuildDataModel>().forceUpdate(); });
        rest();
        return before;
    };
    EXPECT_THAT(grow(ViewStates::BUILDING_HIDE, "hide", 2), Contains("0/1000"));
    see("0/2000");
    EXPECT_THAT(grow(ViewStates::BUILDING_STORAGE, "storage", 7), Contains("/ 3314"));
    // Level 7 holds 3871, the figure that TheWarehouseTellsItsNextLevel sees announced at level 6,
    // and the page now looks ahead to level 8.
    EXPECT_THAT(texts(), IsSupersetOf({"/ 3871", "Warehouse capacity at level 8"}));
    EXPECT_THAT(grow(ViewStates::BUILDING_FARM, "farm", 20), Contains("358"));
    EXPECT_THAT(texts(), Contains("1042")) << "the farm's new capacity";
    EXPECT_THAT(grow(ViewStates::BUILDING_THEATER, "theater", 1), Contains("Theater (not available)"));
    EXPECT_FALSE(shows("not available"));
    EXPECT_THAT(grow(ViewStates::BUILDING_BARRACKS, "barracks", 4), Contains(testing::HasSubstr("Barracks: 4")));
    EXPECT_FALSE(shows("Barracks: 4"));
}

TEST_F(InsideABuilding, APageIsReadOnceForEachArrival) {
    // The arrivals are spread so that each wait below meets its own: two trades at 100 seconds,
    // one at 200, the spy at 300 and the attack at 400. The waits end at about 110, 310 and 410.
    enter("two-towns", R"({"records": {
        "trades": [{"origin_town": 1, "destination_town": 0, "arrival_in": 100, "wood": 2000},
                   {"origin_town": 1, "destination_town": 0, "arrival_in": 100, "iron": 10},
                   {"origin_town": 1, "destination_town": 0, "arrival_in": 200, "stone": 500}],
        "movements": [{"type": "spy", "origin_town": 0, "target_town_id": 2002, "arrival_in": 300, "iron": 1000},
                      {"type": "attack", "origin_town": 0, "target_town_id": 2002, "arrival_in": 400,
                       "units": {"sword": 9}}]}})");
    goTo(ViewStates::BUILDING_STORAGE);
    EXPECT_GT(secondsUntilFull(), 60'000);
    takeCalls();
    pass(110);
    EXPECT_EQ(count("ApiBuildingStorage.read"), 1) << "once for all goods that an answer tells of";
    // The 2000 wood leave about 114 of the 3314 to fill, which at 108 an hour takes some 3800
    // seconds.
    EXPECT_LT(secondsUntilFull(), 4000);

    goTo(ViewStates::BUILDING_HIDE);
    see("No spy reports available.");
    tap(find<NumberField>());
    type("111");
    takeCalls();
    pass(200);
    EXPECT_EQ(count("ApiBuildingHide.getData"), 1) << "for the spies, and not for the goods";
    EXPECT_FALSE(shows("No spy reports available."));
    // The page was read again for the spy, and this must not replace the number that the player
    // has typed.
    EXPECT_EQ(find<NumberField>()->get_number(), 111);

    goTo(ViewStates::BUILDING_WALL);
    tap("Losses");
    EXPECT_THAT(texts(), Not(Contains("9")));
    takeCalls();
    pass(100);
    EXPECT_EQ(count("ApiBuildingWall.getData"), 1);
    EXPECT_THAT(texts(), Contains("9"));
}

TEST_F(InsideABuilding, TheWarehouseTellsAnewWhenItWillBeFullAsTheMinesYieldMore) {
    enter("two-towns");
    goTo(ViewStates::BUILDING_STORAGE);
    EXPECT_GT(secondsUntilFull(), 60'000);
    inWorld([](practice::World& world) {
        for (auto& [id, player] : world.table("players")) hireAdvisor(world, player, "trader", 3600);
    });
    pass(70);
    // About 2114 wood are missing. At 108 an hour they take some 70,500 seconds, at 140 with the
    // advisor some 54,400, so the limit of 60,000 tells the two yields apart.
    EXPECT_LT(secondsUntilFull(), 60'000);
}

// The answer for which a page waits may itself bring news that make the page read again.
TEST_F(InsideABuilding, APageThatOpensWhileItsTownGrowsIsNeverLeftEmpty) {
    enter("two-towns");
    int level = 1;
    const char* const failed = "This page could not be loaded.";
    // The first element names the tuple type, and the braced ones after it are converted to it.
    for (const auto& [building, call, shown] :
         {std::tuple(ViewStates::BUILDING_STORAGE, "ApiBuildingStorage.read", failed),
          {ViewStates::BUILDING_ACADEMY, "ApiMobileAcademy.getData", "Research queue"},  // its second question fails
          {ViewStates::BUILDING_BARRACKS, "ApiUnitOrders.getData", failed}}) {
        SCOPED_TRACE(call);
        inWorld([&](practice::World& world) {
            auto& town = *world.find("towns", get<TownModel>().get_activeTownId());
            // The level rises with each round, to 2, 3 and 4, so there is real news to tell each
            // time.
            practice::setLevel(town, "hide", ++level);
            practice::tellBuildings(world, town);
        });
        servers().add({.kind = Fault::Refuse, .call = call, .every = 2});
        goTo(building);
        see(shown);
        pass(5);
        // Compares pointers, which is enough because the rows hold the very pointer "failed". The
        // academy's row has another text, so there is nothing to retry.
        if (shown == failed) tap("Retry");
        seeNo(failed);
    }
}

TEST_F(InsideABuilding, ATownThatIsBeingConqueredNeitherEnlistsNorHides) {
    enter("two-towns");
    for (const auto& [screen, button] : {std::pair("BuildingFarmScreen", "Enlist"), {"HideScreen", "#store"}}) {
        open(screen);
        // The flag is set in the client's model and not in the practice world, so the client
        // itself has to stop the order: no building call may go out. It is cleared again before
        // the next screen opens.
        get<TownModel>().get_activeTown()->isBeingConquered = true;
        takeCalls();
        tap(button);
        see("is currently being conquered.");
        get<TownModel>().get_activeTown()->isBeingConquered = false;
        tap("Ok");
        rest();
        EXPECT_THAT(takeCalls(), Not(Contains(testing::StartsWith("ApiBuilding")))) << screen;
    }
}

TEST_F(InsideABuilding, ALogoutWhileSilverIsOnItsWayBlocksNothing) {
    enter("two-towns");
    open("HideScreen");
    delay("ApiBuildingHide.storeIron", 5000);
    tap("#store");
    // The answer falls due after five seconds, while nobody is logged in. A mark that an order is
    // under way must not outlive the login, or the last tap would send nothing.
    play("logout\n wait 10");
    enter();
    open("HideScreen");
    takeCalls();
    tap("#store");
    EXPECT_EQ(count("ApiBuildingHide.storeIron"), 1);
}

TEST_F(InsideABuilding, ASpyReportLeadsBackToTheHide) {
    enter("empire");
    changeTown(1);
    open("HideScreen");
    changeTown(0);
    rest();
    tap(find<NumberField>());
    type("111");
    // The spy reports stand below the visible part of the page, so it is scrolled before the tap.
    find<HideScreen>()->get_contentContainer().scrollCompletlyDown();
    tap("Sparta spies on Daphnopolis");
    see("Spy report");
    back();
    ASSERT_TRUE(find<HideScreen>());
    EXPECT_EQ(find<NumberField>()->get_number(), 111) << "the silver that was chosen before";
}

TEST_F(InsideABuilding, TheMilitiaServesThreeHours) {
    enter("two-towns");
    open("BuildingFarmScreen");
    tap("Enlist");
    tap("OK");
    see("Support of the militia:");
    // shows() also finds parts of a text, so "02:59:5" covers the ten seconds from 02:59:50 to
    // 02:59:59.
    EXPECT_TRUE(shows("02:59:5") || shows("03:00:00"));
    // While the militia serves, the yield is halved, from 108 to 54; at the end of the test it is
    // 108 again.
    EXPECT_EQ(woodAnHour(), 54);

    pass(3 * 3600 - 10);
    takeCalls();
    // The service ends at 10,800 seconds, and this wait ends at about 10,808. With an answer that
    // takes 12 seconds the read is then still under way, and the page must not have asked a second
    // time.
    delay("ApiBuildingFarm.getData", 12'000);
    pass(18);
    EXPECT_EQ(count("ApiBuildingFarm.getData"), 1);
    see("Enlist");
    EXPECT_EQ(woodAnHour(), 108);
}

TEST_F(InsideABuilding, RetryFillsThePageThoughALookForNewsWasLostMeanwhile) {
    // The order is finished after 60 seconds, and that makes the open page read again. The two
    // cuts thus hit the first read and this one.
    enter("two-towns", R"({"records": {"building_orders": [
        {"town": 0, "building_type": "lumber", "tear_down": false, "created_in": 0, "to_be_completed_in": 60,
         "wood": 0, "stone": 0, "iron": 0, "building_time": 60, "cancel_refund": {"wood": 0, "stone": 0, "iron": 0}}]}})");
    servers().add({.kind = Fault::Cut, .times = 2, .call = "ApiBuildingFarm.getData"});
    goTo(ViewStates::BUILDING_FARM);
    see("Would you like to try again?");
    takeCalls();
    while (count("ApiBuildingFarm.getData") == 0) pass(0.2);
    tap("Retry");
    see("358");
}

TEST_F(InsideABuilding, RefusalsAtTheFarmNeitherBlockNorFlood) {
    enter("two-towns");
    open("BuildingFarmScreen");
    servers().add({.kind = Fault::Refuse, .call = "ApiBuildingFarm.requestMilitiaAndReturnData"});
    for (int attempt = 0; attempt < 2; ++attempt) {
        tap("Enlist");
        tap("OK");
        pass(5);
        EXPECT_FALSE(script().player.isKeptWaiting());
    }
    servers().add({.kind = Fault::Refuse, .call = "ApiBuildingFarm.getData"});
    takeCalls();
    pass(3 * 3600 + 10);
    // A refused read must not be repeated at every tick: over three hours at most three calls are
    // allowed.
    EXPECT_LE(count("ApiBuildingFarm.getData"), 3);
    EXPECT_FALSE(script().player.isKeptWaiting());
    see("Enlist");
}

TEST_F(InsideABuilding, TheWallCountsBattlesInTwoTabs) {
    enter("empire");
    takeCalls();
    goTo(ViewStates::BUILDING_WALL);
    EXPECT_THAT(texts(), IsSupersetOf({"As attacker", "212", "96", "As defender", "31"}));
    tap("Losses");
    see("140");
    see("None so far.");
    // One read has to serve both tabs, so changing to the losses asks nothing more.
    EXPECT_EQ(count("ApiBuildingWall.getData"), 1);
}

TEST_F(InsideABuilding, ASiteOffersItsFourBuildings) {
    enter("two-towns");
    goTo(ViewStates::SPECIAL_BUILDING_RIGHT_INFO_SCREEN);
    EXPECT_THAT(texts(), Not(Contains("Theater")));
    std::string chosen;
    // Records the building that the request carries instead of judging by the page that opens. The
    // listener is added after goTo(), whose own request would reach it otherwise.
    get<NavigationSignal>().add(this, [&](Ref<INavigationObject> request) {
        chosen = as<NavigationChain>(request)->targetAs<SelectedBuildingNavigationTarget>()->selectedBuildingId;
    });
    tap("Oracle");
    EXPECT_EQ(chosen, "oracle");
}

}  // namespace
}  // namespace korvadia
