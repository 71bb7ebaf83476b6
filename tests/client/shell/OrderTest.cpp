#include "client/units/UnitsFixture.h"
#include "messages/ErrorSignals.h"
#include "messages/NavigationObject.h"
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

    void order(bool isWaitShown = true) {
        delay(ORDER);
        ApiRequest request("ApiNotifications", "mobileDummyFetch");
        if (!isWaitShown) request.hideIndicator();
        game().inTurn([&] { get<APIService>().doApiCall(request.onlyOnce()); });
        get<LoadingUISignal>().dispatch(false);  // as any other answer does
    }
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

    put(PointerEvent::Began, alarm);
    order();
    put(PointerEvent::Ended, alarm);
    tap(alarm);
    EXPECT_EQ(visits, 0);

    get<ErrorSignal>().dispatch(make<APIResultError>("No"));
    see("No");
    tap("OK");
    seeNo("No");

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
    const auto isScreenOpen = [&] { return shows("Silver coins in the warehouse"); };
    ASSERT_TRUE(isScreenOpen());
    for (const bool isWaitShown : {true, false}) {
        order(isWaitShown);
        pass(1);
        EXPECT_EQ(find<LoadingCircle>() != nullptr, isWaitShown);
        key("back");
        pass(1);
        EXPECT_TRUE(isScreenOpen());
        pass(20);
        EXPECT_FALSE(find<LoadingCircle>());
    }
    key("back");
    pass(1);
    EXPECT_FALSE(isScreenOpen());
}

}  // namespace
}  // namespace korvadia
