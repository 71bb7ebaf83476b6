/*
 * Sends orders whose answers are late and checks what touches and keys may still do in the
 * meantime. The fixture's order() opens a delayed server call, and put() presses or lifts a
 * finger, so a test can set the beginning and the end of one touch on different sides of that
 * call. The later tests use real screens instead: they repeat a tap on one spot and then count the
 * calls and the rows in the practice world, because a second order would show there even if the
 * screen looked right.
 */
#include "client/units/UnitsFixture.h"
#include "messages/ErrorSignals.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/map/TargetElementVO.h"
#include "practice/World.h"
#include "screens/hud/AttackUI.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"
#include "ui/notices/LoadingCircle.h"

namespace korvadia {
namespace {

class WhileAnOrderIsUnderWay : public InABuilding {
protected:
    static constexpr const char* ORDER = "ApiNotifications.mobileDummyFetch";

    // The delay has to be set before the call goes out, or the answer could be there at once and
    // nothing would be under way. The call is still open when this returns, and the test itself
    // lets the time pass.
    void order(bool isWaitShown = true) {
        delay(ORDER);
        ApiRequest request("ApiNotifications", "mobileDummyFetch");
        if (!isWaitShown) request.hideIndicator();
        game().inTurn([&] { get<APIService>().doApiCall(request.onlyOnce()); });
    }
    // Takes a place on the stage and converts it to window coordinates, since the event enters
    // through the device's window like a real touch. A press and its release are separate calls,
    // so other things can happen while the finger is down.
    void put(PointerEvent::Phase phase, Point place) {
        const Rect at = stage().inWindow({place.x, place.y, 0, 0});
        game().inTurn([&] { game().device.window.pointer.dispatch({1, phase, float(at.x), float(at.y)}); });
        pass(0.1);
    }
};

TEST_F(WhileAnOrderIsUnderWay, OnlyAnErrorCanBeAnswered) {
    enter("alarm");
    int visits = 0;
    get<NavigationSignal>().add(this, [&] { ++visits; });
    const Point alarm = script().player.placeOfName("AttackIconUI");

    // The finger goes down before the order and comes up during it, and the tap after that falls
    // wholly into the wait. Neither may navigate.
    put(PointerEvent::Began, alarm);
    order();
    put(PointerEvent::Ended, alarm);
    tap(alarm);
    EXPECT_EQ(visits, 0);

    // The error arrives while the order is still open. Its dialog must accept the tap on OK
    // although the page below accepts none.
    get<ErrorSignal>().dispatch(make<APIResultError>("No"));
    see("No");
    tap("OK");
    seeNo("No");

    // Now the finger goes down during the wait and comes up 20 seconds later, when the order is
    // over. Such a touch must not count either, so visits stays 0 until a complete new tap makes
    // it 1.
    put(PointerEvent::Began, alarm);
    pass(20);
    put(PointerEvent::Ended, alarm);
    EXPECT_EQ(visits, 0);
    tap(alarm);
    EXPECT_EQ(visits, 1);
}

TEST_F(WhileAnOrderIsUnderWay, KeysWaitAndTheIndicatorIsUpUnlessTheViewShowsTheWait) {
    enter("empire");
    open("HideScreen");
    const auto isScreenOpen = [&] { return shows("Silver coins in the cave"); };
    ASSERT_TRUE(isScreenOpen());
    // Keys must be held back in both rounds, also in the second, where no indicator tells the
    // player about the wait.
    for (const bool isWaitShown : {true, false}) {
        order(isWaitShown);
        pass(1);
        EXPECT_EQ(find<LoadingCircle>() != nullptr, isWaitShown);
        key("back");
        // After a complete key press during the wait comes one that is pressed during it and
        // released after its end. Neither may close the screen.
        KeyEvent down{Key::Back, true}, up{Key::Back};
        game().inTurn([&] { game().device.window.keyDown.dispatch(down); });
        pass(20);
        game().inTurn([&] { game().device.window.keyUp.dispatch(up); });
        pass(1);
        EXPECT_TRUE(isScreenOpen());
        EXPECT_FALSE(find<LoadingCircle>());
    }
    // Without an open order the same key does close the screen, so the checks above did not pass
    // merely because the key has no effect here.
    key("back");
    pass(1);
    EXPECT_FALSE(isScreenOpen());
}

TEST_F(WhileAnOrderIsUnderWay, ATapMeansNothingThatItsAnswerHasMovedUnderTheFinger) {
    // Town 0 hosts troops from the three other towns, so there are several buttons to send troops
    // home, and the removal of one entry can bring another under the finger.
    enter(R"({"newcomer": {"towns": [{"name": "Argos"}, {"name": "Pylos"}, {"name": "Troy"}, {"name": "Delphi"}],
        "records": {"units": [{"home_town": 1, "current_town": 0, "hoplite": 30},
                              {"home_town": 2, "current_town": 0, "hoplite": 20},
                              {"home_town": 3, "current_town": 0, "sword": 10}]}}})");
    play("town 0");
    open("AgoraDefenseScreen");
    scrollDown();
    takeCalls();
    const Point button = script().player.placeOfText("Send home");
    // Both touches go to the coordinates noted before the first answer, not to the text, so the
    // second may meet a different button than the player aimed at. One call must come of the two.
    script().player.touch({button}, 0.05);
    pass(0.35);
    script().player.touch({button}, 0.05);
    pass(2);
    EXPECT_EQ(timesCalled("ApiBuildingPlace.sendBack"), 1);
    tap("Send home");
    pass(1);
    EXPECT_EQ(timesCalled("ApiBuildingPlace.sendBack"), 1);
}

TEST_F(WhileAnOrderIsUnderWay, OneArmyMarchesWhateverIsTappedOrLost) {
    // Has to match the key of Troy among the other_towns below.
    constexpr int TROY = 813;
    constexpr const char* SEND = "ApiTownInfo.sendUnits";
    enter(R"({"newcomer": {"towns": [{"island_id": 1, "place": 5, "buildings": {"farm": 20}, "units": {"sword": 40}}],
        "records": {"building_orders": [
            {"town": 0, "building_type": "lumber", "tear_down": false, "created_in": 0, "to_be_completed_in": 60,
             "wood": 0, "stone": 0, "iron": 0, "building_time": 60, "cancel_refund": {"wood": 0, "stone": 0, "iron": 0}}]}},
        "worlds": {"de1": {"players": {"803": {"name": "Hektor"}},
                           "other_towns": {"813": {"name": "Troy", "player_id": 803, "island_id": 1, "place": 6}}}}})");
    const auto tab = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, "attack");
    tab->deeplinkData = make<TargetElementVO>(TROY);
    get<NavigationSignal>().dispatch(tab);
    play("rest\n tap #selectAll\n rest");
    const auto isBuilding = [&] {
        return get<BuildingOrderModel>().getActiveOrderForTown(get<TownModel>().get_activeTownId()) != nullptr;
    };
    ASSERT_TRUE(isBuilding());
    double left = 0;
    // The time left is taken from the world's own row and clock. Going to two seconds before the
    // end makes the construction finish while the attack is still unanswered.
    inWorld([&](practice::World& world) {
        left =
            double(practice::whole(world.table("building_orders").begin()->second, "to_be_completed_at") - world.now());
    });
    pass(left - 2);

    // Fifteen touches of 0.7 seconds take about 10.5 seconds, so they fit into the delay of 12
    // seconds, and all of them meet an open order. The cut then loses the answer, so that the
    // player is offered a retry.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 12000, .call = SEND});
    servers().add({.kind = practice::Fault::Cut, .call = SEND});
    takeCalls();
    const Point attack = script().player.placeOfName("action");
    for (int taps = 0; taps < 15; ++taps) script().player.touch({attack}, 0.7);
    EXPECT_FALSE(isBuilding()) << "the end of the construction has been told meanwhile";
    // The army has left although its answer was lost and the player cancelled the retry. One more
    // tap on the same spot must therefore not send another: the call count stays 1, and the world
    // holds one movement.
    play("until \"Retry\"\n tap \"Cancel\"\n rest");
    script().player.touch({attack}, 0.1);
    pass(20);
    EXPECT_EQ(timesCalled(SEND), 1);
    inWorld([&](practice::World& world) { EXPECT_EQ(world.table("movements").size(), 1u); });
    EXPECT_TRUE(shows("No units available")) << testing::PrintToString(texts());
}

}  // namespace
}  // namespace korvadia
