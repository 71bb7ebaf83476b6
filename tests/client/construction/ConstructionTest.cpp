/*
 * Plays the ordering, cancelling, hastening and demolishing of buildings through the client's
 * pages, against a practice server that can refuse, delay or cut off its answers. A test usually
 * navigates with go, taps, and then compares the texts, the gold and stocks, and the calls that
 * were sent. Because takeCalls and takeActions empty the record they read, a call to them before a
 * step limits the next check to that step. The recurring concerns are that an order is sent once
 * at most, that no failure leaves the player waiting, and that a page shows the town and the state
 * it currently belongs to.
 */
#include "core/JsonValue.h"
#include "messages/CrmSignals.h"
#include "messages/SoundNames.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/premium/InstantBuyModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "models/town/TownSignals.h"
#include "practice/Town.h"
#include "screens/construction/BuildingConstructionScreen.h"
#include "screens/construction/TechTreeBuildingIcon.h"
#include "server/time/HeartbeatModel.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "support/GameTest.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "widgets/orders/BaseOrderQueueScreen.h"
#include "widgets/orders/OrderQueueOverlayScreens.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using State = BuildingIcon::State;

// Asks the server afresh for the build data. It is a mere question, so takeActions leaves it out,
// while some tests count it or make it fail.
constexpr const char* FORCE_UPDATE = "ApiBuildingBuildData.forceUpdate";
// Without instant buying the queue offers to halve the remaining time for 20 gold instead of
// completing an order.
constexpr const char* NO_INSTANT_BUY = R"({"worlds": {"de1": {"instant_buy": false}}})";

class Construction : public GameTest {
protected:
    // Dispatches within one of the game's turns, as the client's own code would, and returns when
    // the page has settled. The building only matters to pages that show a single one.
    void go(const NavigationPath& path, std::string_view building = {}) {
        game().inTurn(
            [&] { get<NavigationSignal>().dispatch(SelectedBuildingNavigationTarget::chain(path, building)); });
        rest();
    }
    void goToQueue() { go(ViewStates::BUILDING_QUEUE_SCREEN); }
    // Orders through the model without opening a page, for tests that merely need an order in the
    // queue.
    void order(const std::string& building) {
        game().inTurn([&] { get<BuildingOrderModel>().build(building, true); });
    }
    // The default argument is evaluated where seeAll is called, so a failure points at the test
    // instead of at this helper.
    void seeAll(std::initializer_list<const char*> wanted, Line line = Line::current()) {
        for (const char* text : wanted) see(text, line);
    }
    // Collects the views of one type among the things the player can see at this moment. What is
    // scrolled out of sight is missing, and the pointers are good only as long as the page keeps
    // those views.
    template <class View>
    std::vector<View*> all() {
        std::vector<View*> found;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* view = thing.as<View>()) found.push_back(view);
        return found;
    }
    // Searches the visible part of the tree only, so the building has to be in view. An unknown id
    // ends the test with its name instead of handing out a null reference.
    BuildingIcon& icon(const std::string& id) {
        for (auto* icon : all<TechTreeBuildingIcon>())
            if (icon->get_building().id == id) return icon->get_buildingIcon();
        throw std::runtime_error("The tree has no " + id);
    }
    ResourcesVo& stocks() { return *get<TownModel>().get_activeTown()->resources; }
    int gold() { return get<PlayerLedgerModel>().get_gold(); }
    // Keeps the calls that change something about buildings, such as ApiBuildingOrder.buildUp or
    // ApiBuildingMain.finishForGold. The calls it filters out are gone too, since takeCalls has
    // emptied the record.
    std::vector<std::string> takeActions() {
        auto calls = takeCalls();
        std::erase_if(calls, [](auto& call) { return !call.starts_with("ApiBuilding") || call == FORCE_UPDATE; });
        return calls;
    }
    bool isKeptWaiting() { return script().player.isKeptWaiting(); }
};

TEST_F(Construction, APlayerOrdersCancelsAndWaitsForHisResources) {
    enter("two-towns");
    play("open TownOverview\n tap #main\n wait 0.5");
    tap("Enter");
    tap("Timber camp");
    seeAll({"Upgrade costs for level 7", "463", "370", "92", "00h 09m 30s"});
    // The refusal meets the first tap only. The second one gets through and takes 463 of the 1200
    // wood, which leaves the 737 seen below.
    servers().add({.kind = Fault::Refuse, .call = "ApiBuildingOrder.buildUp"});
    tap("#GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON");
    rest();
    EXPECT_FALSE(isKeptWaiting());
    tap("#GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON");
    seeAll({"Warehouse", "737", "530", "558"});
    EXPECT_TRUE(icon("lumber").get_activeOrder());

    tap("Quarry");
    tap("#GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON");
    tap("Farm");
    // Two orders fill the queue, so the farm's page gives both reasons and offers neither button.
    see("Not enough resources.\nThe construction queue is full.");
    EXPECT_FALSE(shows("Upgrade") || shows("Demolish"));
    back();
    // Only the first order is being built. The quarry's is queued behind it and therefore counts
    // as waiting, not as active.
    EXPECT_EQ(icon("stoner").get_waitingOrders(), 1);
    EXPECT_FALSE(icon("stoner").get_activeOrder());
    play("drag 320,850 320,300");
    tap("Theater");
    see("Requires Senate at level 20.");

    go(ViewStates::CITY);
    tap("#building");
    seeAll({"Construction orders (2)", "00h 07m 46s"});
    EXPECT_THAT(texts(), Contains("5").Times(2));
    tap("#OrderRow.cancel");
    seeAll({"Cancel the upgrade?", "263", "330", "65"});
    const int wood = stocks().get_wood();
    game().takeSounds();
    tap("Yes");
    see("Construction orders (1)");
    // The town goes on producing while the dialog closes, hence the tolerance of one.
    EXPECT_NEAR(stocks().get_wood(), wood + 263, 1);
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr(SoundNames::CANCEL_CONSTRUCTION)));

    // The farm's next level costs 810 wood. Filling up to 805 leaves the last five to production,
    // so the page is already open when the upgrade becomes affordable.
    const int townId = get<TownModel>().get_activeTownId(), lacking = 805 - stocks().get_wood();
    inWorld([&](practice::World& world) {  // gives the town the missing wood, so that the test needn't wait for hours
        auto& town = *world.find("towns", townId);
        practice::receive(world, town, {lacking, 0, 0});
        practice::tellTown(world, town);
    });
    // The wood was added behind the client's back, so the client has to fetch the build data again
    // before the page opens.
    game().inTurn([&] { get<BuildingBuildDataModel>().forceUpdate(); });
    go(ViewStates::BUILDING_CONSTRUCTION, "farm");
    see("Not enough resources.");
    EXPECT_FALSE(shows("Upgrade"));
    while (stocks().get_wood() < 810 || stocks().get_stone() < 540) pass(1);
    // Gives the page time to ask the server again and to show the button without being reopened.
    pass(6);
    EXPECT_THAT(texts(), Contains("Upgrade"));
    EXPECT_FALSE(shows("Not enough resources."));
}

TEST_F(Construction, WhoeverCancelsAnOrderLearnsWhatTheWarehouseWouldLose) {
    enter("grown", R"({"records": {"building_orders": [{}, {"tear_down": false, "cancel_refund": {"wood": 500}}]}})");
    play("town 0");
    // With no wood in store the refund of 500 fits, and no warning may appear. With 9000000 there
    // is no room left, and each of the three queues has to warn.
    for (const int wood : {0, 9000000}) {
        inWorld([&](practice::World& world) {
            auto& town = *world.find("towns", get<TownModel>().get_activeTownId());
            // Replaces the whole record, so the town is left with wood as its only resource.
            town["resources"] = {{"wood", wood}};
            practice::tellTown(world, town);
        });
        game().inTurn([&] { get<BuildingBuildDataModel>().forceUpdate(); });
        for (const char* queue :
             {"BuildingOrderQueueOverlayScreen", "BarracksOrderQueueScreen", "AcademyOrderQueueScreen"}) {
            open(queue);
            tap("#OrderRow.cancel");
            see("of the spent resources back!");
            EXPECT_EQ(shows("What does not fit into the warehouse is lost."), wood > 0) << queue;
            back();
        }
    }
}

TEST_F(Construction, ThePageKnowsAtOnceWhetherTheQueueIsFull) {
    enter("two-towns");
    // Build data and town records are held back, so the page has to tell from the client's own
    // orders whether the queue is full.
    play("fault withhold BuildingBuildData ApiBuildingBuildData.forceUpdate\n fault withhold Town");
    auto& orders = get<BuildingOrderModel>();
    // The two lambdas have different types. Wrapping both as std::function lets them stand in one
    // list of pairs.
    const std::function<void()> demolish = [&] { orders.tearDown("lumber"); },
                                cancel = [&] { orders.cancelLastOrder(get<TownModel>().get_activeTownId()); };
    go(ViewStates::BUILDING_CONSTRUCTION, "farm");
    // The first demolition leaves a place free, the second fills the queue, and cancelling one
    // frees a place again. Each step may ask for new build data exactly once.
    for (const auto& [give, isFull] : {std::pair(demolish, false), {demolish, true}, {cancel, false}}) {
        takeCalls();
        game().inTurn(give);
        pass(5);
        EXPECT_EQ(std::ranges::count(takeCalls(), FORCE_UPDATE), 1);
        EXPECT_EQ(shows("The construction queue is full."), isFull);
        EXPECT_EQ(shows("Upgrade"), !isFull);
    }
}

TEST_F(Construction, AQuestionEndsWithItsOrder) {
    enter("two-towns");
    const int townId = get<TownModel>().get_activeTownId();
    for (const auto& [button, question] :
         {std::pair{"#OrderRow.cancel", "Cancel the upgrade?"}, {"#OrderRow.gold", "Complete building"}}) {
        order("farm");
        goToQueue();
        tap(button);
        see(question);
        // The question has to survive the updates of these seconds and may go only with its order.
        pass(5);
        see(question);
        get<BuildingOrderModel>().cancelLastOrder(townId);  // the player cancels the order on another device
        seeNo(question);
    }
}

TEST_F(Construction, GoldLowersTheCostAndHalvesTheTime) {
    enter("two-towns", NO_INSTANT_BUY);
    go(ViewStates::BUILDING_CONSTRUCTION, "farm");
    // A quarter less than the full price of 810 wood is 607.5, which is rounded down to 607.
    seeAll({"25% fewer resources", "607", "405", "202"});
    tap("#reducedUpgrade");
    see("spend 20 gold to upgrade this building using 25% fewer resources?");
    tap("OK");
    rest();
    EXPECT_FALSE(find<BuildingConstructionScreen>());
    // The 20 gold come off the 500 that this start provides, and the page closes after the order.
    EXPECT_EQ(stocks().get_wood(), 1200 - 607);
    EXPECT_EQ(gold(), 480);

    goToQueue();
    see("Halve");
    tap("20");
    see("Reduce construction time by 50% for 20 gold?");
    // From here on the answer is remembered: the next tap on the price halves the time at once,
    // and the gold falls from 460 to 440 without a dialog.
    tap("Do not show this window anymore");
    tap("OK");
    rest();
    EXPECT_EQ(gold(), 460);
    EXPECT_FALSE(isKeptWaiting());
    tap("20");
    rest();
    EXPECT_EQ(gold(), 440);

    go(ViewStates::BUILDING_CONSTRUCTION, "farm");
    tap("Demolish");
    goToQueue();
    EXPECT_THAT(texts(), Contains("8"));
    tap("#OrderRow.cancel");
    see("Cancel demolition?");
    EXPECT_FALSE(shows("90%"));
}

TEST_F(Construction, AQuestionToHalveAnOrderClosesWhenMostOfItsTimeIsOver) {
    enter("two-towns", NO_INSTANT_BUY);
    order("farm");
    goToQueue();
    tap("20");
    const auto running = get<BuildingOrderModel>().getActiveOrderForTown(get<TownModel>().get_activeTownId());
    const int half = running->get_completeOrderTimeInSeconds() / 2;
    // The first wait stops ten seconds short of the middle, the second ends two seconds beyond it.
    // In between the question has to vanish, and no gold may be spent.
    pass(half - 10);
    see("Reduce construction time by 50% for 20 gold?");
    pass(12);
    seeNo("Reduce construction time by 50% for 20 gold?");
    EXPECT_EQ(gold(), 500);
}

TEST_F(Construction, NoQuestionLetsThePlayerHalveTheLastSeconds) {
    // All four questions contain this line, so one text serves to tell whether any of them is
    // open.
    constexpr const char* ANY_QUESTION = "Do not show this window anymore";
    settings.height = 1800;  // high enough for whole pages
    enter("grown", R"({"worlds": {"de1": {"instant_buy": false}},
                       "records": {"heroes": [{"type": "atalanta", "cured_in": 20000}]}})");
    // Each row holds the way to the page, the button that asks, and a text that is shown as long
    // as the order or the wound lasts.
    for (const auto& [way, button, left] :
         {std::tuple{"open BuildingOrderQueueOverlayScreen", "#OrderRow.gold", "Halve"},
          {"open BarracksOrderQueueScreen", "#OrderRow.gold", "Halve"},
          {"open AcademyOrderQueueScreen", "#OrderRow.gold", "Halve"},
          {"open HeroOverviewScreen\n tap #atalanta", "#halve", "Wounded"}}) {
        play(way), rest(), tap(button);
        see(ANY_QUESTION);
        while (shows(ANY_QUESTION)) pass(60);
        EXPECT_TRUE(shows(left)) << way;
    }
}

TEST_F(Construction, NoWayThroughAGoldQuestionLeavesThePlayerWaitingOrBlocksTheNext) {
    enter("two-towns", NO_INSTANT_BUY);
    order("farm");
    goToQueue();
    const auto halve = [&] {
        tap("20");
        tap("OK");
        rest();
    };
    tap("20");
    tap("Cancel");
    servers().add({.kind = Fault::Refuse, .call = "ApiBuildingMain.finishForGold"});
    // The first round is refused and leaves 500 gold, the second succeeds and leaves 480. Each
    // round starts by checking that the way before it, a cancelled or a refused question, left
    // nobody waiting.
    for (const int left : {500, 480}) {
        rest();
        EXPECT_FALSE(isKeptWaiting());
        halve();
        EXPECT_EQ(gold(), left);
        seeNo("The gods are against it.");
    }

    // This time the server answers with a web page instead of data. After the player gives up on
    // it, no warning may linger, and the next attempt has to send its call exactly once.
    servers().add({.kind = Fault::Html, .call = "ApiBuildingMain.finishForGold"});
    halve();
    EXPECT_FALSE(isKeptWaiting());
    tap("Cancel");
    goToQueue();
    seeNo("Your last order may");
    takeCalls();
    halve();
    EXPECT_THAT(takeActions(), ElementsAre("ApiBuildingMain.finishForGold"));
}

TEST_F(Construction, ALostConnectionOrALogoutBlocksNoLaterOrder) {
    enter("two-towns", R"({"advisors": {"curator": {"ends_in": 9000}}, "worlds": {"de1": {"instant_buy": false}}})");
    go(ViewStates::BUILDING_CONSTRUCTION, "farm");
    // The server carries out the order, but its answer gets lost. The player then chooses "Cancel"
    // instead of trying again.
    servers().add({.kind = Fault::Cut, .call = "ApiBuildingOrder.buildUp"});
    tap("#reducedUpgrade");
    tap("OK");
    rest();
    EXPECT_FALSE(isKeptWaiting());
    tap("Cancel");

    go(ViewStates::BUILDING_CONSTRUCTION, "lumber");
    servers().add({.kind = Fault::Delay, .milliseconds = 5000, .call = "ApiBuildingOrder.tearDown"});
    takeCalls();
    tap("Demolish");
    // The logout comes while the demolition is still on its way, and the wait lets the late answer
    // arrive. The next session must be free to send its own, so two calls are expected.
    play("logout\n wait 10");
    enter();
    go(ViewStates::BUILDING_CONSTRUCTION, "stoner");
    tap("Demolish");
    EXPECT_THAT(takeActions(), Contains("ApiBuildingOrder.tearDown").Times(2));

    goToQueue();
    // Opens the question and leaves it unanswered. It must not outlive the logout.
    tap("20");
    play("logout");
    enter();
    EXPECT_FALSE(shows("Halve construction time") || isKeptWaiting());
    // The missing 20 gold paid for the reduced upgrade whose answer was lost. The open question
    // cost nothing.
    EXPECT_EQ(gold(), 480);
}

TEST_F(Construction, ARetryAfterALostAnswerShowsTheOrderAndMakesNoSecond) {
    enter("two-towns");
    int orders = 0;
    for (const auto& [building, button, call] : {std::tuple{"farm", "Upgrade", "ApiBuildingOrder.buildUp"},
                                                 std::tuple{"lumber", "Demolish", "ApiBuildingOrder.tearDown"}}) {
        go(ViewStates::BUILDING_CONSTRUCTION, building);
        servers().add({.kind = Fault::Cut, .call = call});
        takeCalls();
        tap(button);
        // "Retry" finds out what became of the order instead of sending it again: a single call is
        // on record, yet the order is there, and the count rises by exactly one per building.
        play("until \"Retry\"\n tap \"Retry\"\n rest");
        EXPECT_FALSE(isKeptWaiting());
        EXPECT_THAT(takeActions(), ElementsAre(call));
        EXPECT_EQ(get<BuildingOrderModel>().getNumberOfRunningOrdersForTown(get<TownModel>().get_activeTownId()),
                  ++orders);
    }
}

TEST_F(Construction, WhoeverTapsTwiceInTheSamePlaceDemolishesNothing) {
    // Each town can afford just one more upgrade of its timber camp. In the first, 500 wood less
    // 463 leaves 37, too little for another. In the second, level 39 becomes 40, the highest.
    enter(R"({"towns": [{"buildings": {"lumber": 6}, "resources": {"wood": 500, "stone": 400, "iron": 100}},
                        {"buildings": {"lumber": 39, "storage": 34, "farm": 45},
                         "resources": {"wood": 20000, "stone": 20000, "iron": 20000}}]})");
    // The first time on the button's lower half, the second on its upper one.
    for (const auto& [town, aside, obstacle] :
         {std::tuple("town 0", 15, "Not enough resources."), {"town 1", -15, "Maximum upgrade level reached."}}) {
        play(town);
        go(ViewStates::BUILDING_CONSTRUCTION, "lumber");
        // Measured once, while the button is there. After the first upgrade an obstacle takes its
        // place, and the same spot must not have become "Demolish".
        const Point upgrade = script().player.placeOfText("Upgrade") + Point(0, aside);
        takeCalls();
        for (int time = 0; time < 2; ++time) {
            // The page closes after an order, so it has to be opened again before the second tap.
            go(ViewStates::BUILDING_CONSTRUCTION, "lumber");
            tap(upgrade);
            rest();
        }
        EXPECT_THAT(texts(), testing::IsSupersetOf({obstacle, "Demolish"}));
        EXPECT_THAT(takeActions(), ElementsAre("ApiBuildingOrder.buildUp"));
    }
}

TEST_F(Construction, NothingIsOrderedInTheFormerTownWhileTheHeaderNamesTheNext) {
    std::string towns;
    // Builds five towns named A to E with the same timber camp, so that their pages have the same
    // buttons in the same places.
    for (const char name : std::string("ABCDE"))
        towns += std::string(towns.empty() ? "" : ",") + R"({"name": ")" + name + R"(", "buildings": {"lumber": 5}})";
    enter(R"({"towns": [)" + towns + "]}");
    go(ViewStates::BUILDING_CONSTRUCTION, "lumber");
    // Both places are looked up before the town changes, because the taps have to follow each
    // other faster than the page settles.
    const Point demolish = script().player.placeOfText("Demolish"),
                next = script().player.placeOfName("CitySelector.right");
    takeCalls();
    script().player.touch({next}, 0.05);
    // Short enough for the page to be still changing towns, so a tap on the former town's button
    // must send nothing.
    pass(0.3);
    script().player.touch({demolish}, 0.05);
    rest();
    EXPECT_THAT(takeActions(), IsEmpty());
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, "B");

    int changes = 0;
    get<ActiveTownChangedSignal>().add(this, [&] { ++changes; });
    // Five quick steps through five towns end where they began. The steps are gathered into one
    // result, so nobody is told of a change.
    for (int tap = 0; tap < 5; ++tap) {
        script().player.touch({next}, 0.05);
        pass(0.05);
    }
    rest();
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, "B") << "the towns lead round";
    EXPECT_EQ(changes, 0);
}

TEST_F(Construction, ASecondTapOrdersNothingWhileTheFirstIsOnItsWay) {
    enter("two-towns");
    go(ViewStates::BUILDING_CONSTRUCTION, "lumber");
    servers().add({.kind = Fault::Delay, .milliseconds = 5000, .call = "ApiBuildingOrder.tearDown"});
    takeCalls();
    const Point demolish = script().player.placeOfText("Demolish");
    tap(demolish);
    // The first answer takes five seconds, so the second tap falls into the time in which the
    // order is still open.
    pass(1);
    tap(demolish);
    pass(10);
    EXPECT_THAT(takeActions(), ElementsAre("ApiBuildingOrder.tearDown"));
}

TEST_F(Construction, WithTooLittleGoldTheShopIsOfferedAndNothingIsSent) {
    // One gold short of the 20 that the reduced upgrade costs.
    enter("two-towns", R"({"gold": 19})");
    go(ViewStates::BUILDING_CONSTRUCTION, "farm");
    takeCalls();
    tap("#reducedUpgrade");
    see("Replenish gold supply");
    back();
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_THAT(takeActions(), IsEmpty());
}

TEST_F(Construction, AnOrderIsFinishedAtOnceUnlessItWaitsForAnother) {
    enter("two-towns");
    order("lumber");
    order("lumber");
    goToQueue();
    // The second order raises the same building and has to wait for the first, so it cannot be
    // completed yet.
    see("Instant completion is not possible.");
    // Several rows may carry the same button, so it is found by its distance from the lower right
    // corner of the first row.
    const Rect first = all<OrderRow>().front()->boundsIn(nullptr);
    tap(Point{first.right() - 100, first.bottom() - 70});
    see("instantly complete construction for 5 gold?");
    tap("OK");
    see("Construction orders (1)");
    EXPECT_EQ(gold(), 495);
    EXPECT_FALSE(shows("not possible"));

    // The remaining order has become short enough to be completed for nothing, so the gold stays
    // at 495.
    pass(400);
    tap("Free");
    see("No construction orders at this time.");
    EXPECT_EQ(gold(), 495);
    tap("To the senate");
    see("Warehouse");
    // Both orders count: the timber camp has gone from level 6 to 8.
    EXPECT_EQ(icon("lumber").get_level(), 8);
    back();
    see("Construction orders");
}

TEST_F(Construction, ASpecialBuildingIsNotFinishedWhileTheOldOneStandsOnItsSite) {
    enter(R"({"gold": 500, "towns": [{"buildings": {"main": 21, "farm": 40, "storage": 30, "theater": 1},
                                      "resources": {"wood": 20000, "stone": 20000, "iron": 20000}}]})");
    go(ViewStates::BUILDING_CONSTRUCTION, "theater");
    tap("Demolish");
    rest();
    // The new building needs the site that the theater still occupies. Its order is accepted but
    // has to wait for the demolition.
    go(ViewStates::BUILDING_CONSTRUCTION, "thermal");
    tap("Build");
    goToQueue();
    see("Construction orders (2)");
    see("Instant completion is not possible.");
    const Rect first = all<OrderRow>().front()->boundsIn(nullptr);
    tap(Point{first.right() - 100, first.bottom() - 70});
    tap("OK");
    see("Construction orders (1)");
    // Once the demolition has been bought, the site is free and the remaining order can be
    // completed as well.
    seeNo("Instant completion is not possible.");
}

TEST_F(Construction, ADemolitionIsRedAndIsBoughtAfterACancelAndARefusal) {
    enter("two-towns");
    go(ViewStates::BUILDING_CONSTRUCTION, "farm");
    tap("Demolish");
    goToQueue();
    const auto bars = all<ProgressBarWithText>();
    EXPECT_TRUE(std::ranges::any_of(bars, [](auto* bar) { return bar->hasStyle("NewUiProgressBarRed"); }));

    // Measured once for all three rounds, which works because neither a cancelled nor a refused
    // purchase changes the row.
    const Rect row = all<OrderRow>().front()->boundsIn(nullptr);
    servers().add({.kind = Fault::Refuse, .call = "ApiBuildingOrder.buyInstant"});
    // The first "OK" meets the refusal, the second one goes through. The gold is checked at the
    // start of each round, so neither "Cancel" nor the refusal may have cost any.
    for (const char* answer : {"Cancel", "OK", "OK"}) {
        EXPECT_EQ(gold(), 500);
        tap(Point{row.right() - 100, row.bottom() - 70});
        see("complete the demolition instantly for 5 gold?");
        tap(answer);
        pass(5);
        EXPECT_FALSE(isKeptWaiting());
    }
    see("No construction orders at this time.");
    EXPECT_EQ(gold(), 495);
}

TEST_F(Construction, AnUnknownPriceIsNotFree) {
    enter("two-towns");
    order("lumber");
    // Throws away the known prices. A missing price must not be taken for zero, or the row would
    // offer to complete the order for free.
    get<InstantBuyModel>().reset();
    goToQueue();
    see("Timber camp");
    EXPECT_FALSE(shows("Free") || shows("Complete instantly"));
}

TEST_F(Construction, NothingOfTheFormerTownStaysWhileTheNextOnesDataAreLate) {
    // For each page, a text that only the first town shows and one that only the second town
    // shows.
    const struct {
        NavigationPath path;
        const char *former, *next;
    } screens[] = {{ViewStates::BUILDING_QUEUE_SCREEN, "Timber camp", "No construction orders"},
                   {ViewStates::BUILDING_CONSTRUCTION, "Demolish", "Upgrade costs for level 4"},
                   {ViewStates::BUILDING_INFO, "108", "with merchant"}};
    enter("two-towns");
    order("lumber");
    for (const auto& [path, former, next] : screens) {
        play("town 0");
        go(path, "lumber");
        see(former);
        // Without stored build data the page depends on the answers, which the next fault makes
        // late. That fault names no call, so it applies to the next three of any kind.
        game().inTurn([&] { get<BuildingBuildDataModel>().reset(); });
        servers().add({.kind = Fault::Delay, .times = 3, .milliseconds = 3000});
        play("town 1\n wait 0.5");
        // Half a second after the change neither town's text may be there: the former has to be
        // gone, and the next cannot be known yet.
        EXPECT_FALSE(shows(former) || shows(next)) << former;
        see(next);
        // Lets late answers arrive before the next page is tried, so that they don't disturb it.
        play("fault none\n wait 10");
    }
}

TEST_F(Construction, APageThatCouldNotBeReadOffersAnotherTry) {
    enter("two-towns");
    order("lumber");
    // Leaves the page, drops the stored data and has the next request refused, so that the page
    // opens with nothing to show.
    const auto failToOpen = [&](const NavigationPath& path) {
        go(ViewStates::CITY);
        game().inTurn([&] { get<BuildingBuildDataModel>().reset(); });
        servers().add({.kind = Fault::Refuse, .call = FORCE_UPDATE});
        go(path);
        see("This page could not be loaded.");
        pass(5);
    };
    failToOpen(ViewStates::BUILDING_QUEUE_SCREEN);
    tap("Retry");
    see("Construction orders (1)");
    failToOpen(ViewStates::SENATE_TECH_TREE_SCREEN);
    tap("Retry");
    see("Timber camp");
    failToOpen(ViewStates::SENATE_TECH_TREE_SCREEN);
    // The page must also recover when the data come from elsewhere, without a tap on "Retry".
    game().inTurn([&] { get<BuildingBuildDataModel>().forceUpdate(); });
    see("Timber camp");
}

TEST_F(Construction, ATownThatIsBeingConqueredSendsNothing) {
    enter("two-towns", NO_INSTANT_BUY);
    // Ordered before the siege, so that the queue has a row whose buttons can be tapped later.
    order("wall");
    // Set in the client alone. The practice world knows of no siege, so it is the client that has
    // to hold back the calls.
    get<TownModel>().get_activeTown()->isBeingConquered = true;
    takeCalls();
    const auto isStopped = [&](const std::string& button) {
        tap(button);
        see("is currently being conquered.");
        tap("Ok");
        rest();
        EXPECT_FALSE(isKeptWaiting()) << button;
    };
    go(ViewStates::BUILDING_CONSTRUCTION, "lumber");
    for (const char* button : {"#GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON", "Demolish", "#reducedUpgrade"})
        isStopped(button);
    goToQueue();
    for (const char* button : {"20", "#OrderRow.cancel"}) isStopped(button);
    EXPECT_THAT(takeActions(), IsEmpty());
}

TEST_F(Construction, TheTreeTellsFourStatesApartAndFollowsTheTown) {
    // High enough to show the tree without scrolling, since icon() finds visible buildings only.
    settings.height = 1400;
    enter("two-towns", R"({"towns": [{"buildings": {"main": 7, "hide": 10, "farm": 20, "storage": 6},
                                      "resources": {"wood": 1200, "stone": 1200, "iron": 1200}}, {}]})");
    int entered = 0, left = 0;
    get<EnterSenateSignal>().add(this, [&] { ++entered; });
    get<LeaveSenateSignal>().add(this, [&] { ++left; });
    go(ViewStates::SENATE_TECH_TREE_SCREEN);
    EXPECT_EQ(icon("lumber").get_state(), State::orderable);
    EXPECT_EQ(icon("farm").get_state(), State::unaffordable);
    EXPECT_EQ(icon("academy").get_state(), State::locked);
    EXPECT_EQ(icon("hide").get_state(), State::highest);

    inWorld([](practice::World& world) {
        // Every town gets plenty, so the timber camp's later state comes from the full queue and
        // not from empty stores.
        for (auto& [id, town] : world.table("towns")) practice::receive(world, town, {2000, 2000, 2000});
    });
    order("main");
    EXPECT_NE(icon("academy").get_state(), State::locked) << "an ordered senate counts";
    order("wall");
    EXPECT_EQ(icon("lumber").get_state(), State::unaffordable) << "the queue is full";

    play("town 1");
    // The orders belong to the first town, and the tree must drop them when the second one is
    // shown.
    EXPECT_FALSE(icon("main").get_activeOrder());
    EXPECT_EQ(icon("wall").get_waitingOrders(), 0);
    back();
    pass(1);
    // Changing the town inside the senate counts neither as leaving nor as entering it.
    EXPECT_EQ(std::pair(entered, left), std::pair(1, 1));
}

TEST_F(Construction, TitleAndButtonFollowAFinishedOrderAndALockedGroupNamesIt) {
    enter(R"({"advisors": {"curator": {"ends_in": 9000}},
              "towns": [{"buildings": {"main": 20, "barracks": 2, "farm": 40, "storage": 30},
                         "resources": {"wood": 9000, "stone": 9000, "iron": 9000}}]})");
    order("library");
    go(ViewStates::BUILDING_CONSTRUCTION, "theater");
    see("Already built: Library");

    order("wall");
    go(ViewStates::BUILDING_CONSTRUCTION, "wall");
    // Contains compares whole texts here, while shows would also find "Build" within a longer one.
    // The wall isn't standing yet, so the button offers to build it although the order is running.
    EXPECT_THAT(texts(), Contains("Build"));
    const auto wall = get<BuildingOrderModel>().getBuildingOrdersForTown(get<TownModel>().get_activeTownId()).back();
    // Completes the wall while its page is open, and the page has to follow without being opened
    // again.
    game().inTurn([&] { get<BuildingOrderModel>().instantBuyBuildingOrder(wall->id, 0); });
    see("Level 1");
    EXPECT_THAT(texts(), testing::Not(Contains("Build")));
}

TEST_F(Construction, AServerThatLagsIsAskedTwiceAndNoMore) {
    enter("two-towns", R"({"towns": [{"resources": {"wood": 100, "stone": 0, "iron": 0}}]})");
    go(ViewStates::BUILDING_CONSTRUCTION, "lumber");
    takeCalls();
    // Raises the stocks in the client only. The server still counts 100 wood and no stone, so it
    // goes on refusing an upgrade that costs 463 wood and 370 stone.
    for (auto set : {&ResourcesVo::set_wood, &ResourcesVo::set_stone, &ResourcesVo::set_iron}) (stocks().*set)(500);
    game().inTurn([&] { get<TownModel>().resourceUpdateSignal.dispatch(); });
    EXPECT_THAT(takeCalls(), ElementsAre(FORCE_UPDATE));
    // The client believes the upgrade is affordable and the server disagrees, so it asks once at
    // once and once more in these seconds. After that it has to stop, or it would go on asking for
    // as long as the two differ.
    pass(5);
    EXPECT_THAT(takeCalls(), ElementsAre(FORCE_UPDATE));
    pass(120);
    EXPECT_THAT(takeCalls(), testing::Not(Contains(FORCE_UPDATE)));
    go(ViewStates::SENATE_TECH_TREE_SCREEN);
    EXPECT_THAT(takeCalls(), Contains(FORCE_UPDATE)) << "the next visit to the senate asks again";
}

TEST_F(Construction, AnUpdateMovesNeitherAScrolledQueueNorAButtonUnderAFinger) {
    enter("grown");
    play("town 1");
    goToQueue();
    // Scrolls the queue, because an update that built the list anew could throw it back to the
    // top.
    play("drag 320,850 320,550\n rest");
    const auto rows = all<OrderRow>();
    const auto rowOf = [&](std::string_view name) {
        // The name has to belong to one of the rows collected above.
        return *std::ranges::find_if(rows, [&](auto* row) { return row->get_order()->itemType == name; });
    };
    OrderRow* const quarry = rowOf("Quarry");
    const Rect place = quarry->boundsIn(nullptr);
    const Point button{place.right() - 100, place.bottom() - 70};
    // Sends a single phase of a touch, so the finger can stay down while the data change. A tap
    // would press and release in one go.
    const auto finger = [&](TouchPhase phase) {
        const Stage::Finger fingers[] = {{1, phase, button}};
        game().inTurn([&] { stage().touch(fingers, 0); });
        pass(0.1);
    };
    finger(TouchPhase::began);
    const auto before = quarry->get_order();
    inWorld([id = get<TownModel>().get_activeTownId()](practice::World& world) {
        // Changes something in the town, so that the answer differs from what the client already
        // holds.
        practice::part(*world.find("towns", id), "buildings")["hide"] = 9;
    });
    game().inTurn([&] { get<BuildingBuildDataModel>().forceUpdate(); });
    pass(0.1);
    // A new order object proves that the update has reached the row. The row itself is still the
    // same view in the same place, so the release completes the tap.
    EXPECT_NE(quarry->get_order(), before);
    EXPECT_EQ(quarry->boundsIn(nullptr), place);
    finger(TouchPhase::ended);
    see("Complete building");
}

TEST_F(Construction, TheInfoOpensWithTheCurrentLevelInViewAndAsksOnlyForResourceBuildings) {
    enter("grown");
    go(ViewStates::BUILDING_INFO, "lumber");
    // The figures belong to the current level. They have to be in view without scrolling.
    EXPECT_THAT(texts(), testing::IsSupersetOf({"Level", "Yield", "with merchant", "30", "598", "777"}));
    takeCalls();
    go(ViewStates::BUILDING_INFO, "barracks");
    see("Land units are trained here.");
    EXPECT_FALSE(shows("Yield"));
    // Barracks yield nothing, so their page shows the description without sending a building call
    // of its own.
    EXPECT_THAT(takeActions(), IsEmpty());
}

TEST_F(Construction, ATabsRowsTellWhatThePlayerWants) {
    // The smallest page that can be built on the common base, with a text for the empty list and
    // instant buying switched on.
    struct Tab : BaseOrderQueueScreen {
        Tab() : BaseOrderQueueScreen("Nothing is taught.") { set_isInstantBuyActive(true); }
    };
    enter("two-towns");
    auto* tab = show<Tab>();
    tab->set_orders({});
    see("Nothing is taught.");

    // Builds an order relative to the server's clock. A negative start means that it is already
    // running.
    const auto research = [&](int id, int startsIn, int seconds) -> Ref<BaseOrderQueueItem> {
        const auto item = make<ResearchOrderQueueItem>();
        item->orderId = id;
        item->itemType = "Research " + std::to_string(id);
        item->createdAtUTC = get<HeartbeatModel>().get_currentServertimeInSec() + startsIn;
        item->completedAtUTC = item->createdAtUTC + seconds;
        return item;
    };
    InstantBuyOrderVo wish;
    tab->on(OrderRow::INSTANT_BUY, this, [&](const InstantBuyOrderVo& told) { wish = told; });
    // The first has run for 200 of its 400 seconds, which gives 50% and a free completion. The
    // second has yet to start and shows its full 1000 seconds as 00:16:40, at a price of 15.
    tab->set_orders({research(1, -200, 400), research(2, 200, 1000)});
    EXPECT_THAT(texts(), testing::IsSupersetOf({"50%", "Free", "00:16:40", "15"}));
    tap("15");
    // The row only reports the wish, with the order's id and price.
    EXPECT_EQ(std::pair(wish.orderId, wish.goldCosts), std::pair(2, 15));

    // A new list replaces the old one completely, so no row of the former orders may remain.
    tab->set_orders({research(3, 200, 1000)});
    see("Research 3");
    EXPECT_FALSE(shows("Research 2") || shows("Nothing is taught."));
}

TEST(ConstructionReasons, AreToldALineEach) {
    // The defaults describe a town with ten free inhabitants and room in its queue, so each check
    // names only what differs.
    const auto reasons = [](const char* building, int population = 10, bool isQueueFull = false) {
        const auto raw = JsonValue::parse(building);
        return getUpgradeDependencyString({BuildingData::parse("x", raw), isQueueFull, population});
    };
    // Even a negative number of free inhabitants is no obstacle to a building that needs none.
    EXPECT_EQ(reasons(R"({"enough_resources": true})", -5), "");
    EXPECT_EQ(reasons(R"({"enough_resources": true})", 0, true), "The construction queue is full.");
    // The highest level makes other reasons pointless, so the full queue isn't mentioned.
    EXPECT_EQ(reasons(R"({"has_max_level": true})", 0, true), "Maximum upgrade level reached.");
    EXPECT_EQ(reasons(R"({"special": true, "group_locked": true})"),
              "Only one building for each special group can be constructed.");
    // The building needs 11 inhabitants where 10 are free, and without "enough_resources" the
    // resources count as lacking. A dependency with the greatest int as its level is left out, so
    // only Stoa is named. The lines keep a fixed order: dependencies, farm spaces, resources.
    EXPECT_EQ(reasons(R"({"population_for": 11, "missing_dependencies": [{"name": "x", "needed_level": 2147483647},
                                                                        {"name": "Stoa", "needed_level": 3}]})"),
              "Requires Stoa at level 3.\nNot enough farm spaces.\nNot enough resources.");
}

}  // namespace
}  // namespace korvadia
