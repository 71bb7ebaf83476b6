/*
 * Checks the icon of a running event, the greeting that goes with it and the info pages, as events
 * begin and end in the simulated world. Events are given as benefits with times relative to the
 * entry, and the tests let time run past these marks. What the player has seen is kept beyond a
 * logout, so greetings and pages must not come back. The second test brings its own event, screens
 * and page, and wires them in before it enters.
 */
#include "core/Mediator.h"
#include "foundation/Wiring.h"
#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/ViewStates.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "models/happenings/InfoPageModel.h"
#include "practice/Town.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {
namespace {

class EventsTest : public GameTest {
protected:
    std::string icon() {  // the name of the icon's picture; empty: there is no icon
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (const auto* const picture = thing.as<AssetLoadedImage>())
                if (picture->get_textureName().starts_with("event_")) return picture->get_textureName();
        return "";
    }
};

TEST_F(EventsTest, TheIconIsThatOfTheFirstEventThatHasStartedAndStillRuns) {
    enter(R"({"towns": [{"buildings": {"main": 2}}]})", R"({"worlds": {"de1": {"benefits": {
        "1": {"benefit_type": "largeicon", "starts_in": 120, "ends_in": 600, "params": {"type": "hercules2014", "skin": "c"}},
        "2": {"benefit_type": "largeicon", "starts_in": -90, "ends_in": -60, "params": {"type": "easter", "skin": "e"}},
        "3": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 900, "params": {"type": "easter", "skin": "e"}},
        "4": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 174000,
              "params": {"type": "turnovertokens", "skin": "turn_over_tokens_assassins"}}}}}})");
    // Event 1 began at 120 and event 3 is running, yet nothing shows while the main building is at
    // level 2.
    pass(200);
    EXPECT_EQ(icon(), "") << "the senate's level is too low";

    inWorld([](practice::World& world) {
        for (auto& [id, town] : world.table("towns")) {
            practice::part(town, "buildings")["main"] = 3;
            practice::tellBuildings(world, town);
        }
    });
    get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    pass(61);
    see("The generals have called you to their table, Guest");
    back();
    // Event 1 wins over event 3, which began earlier: the order is that of the entries, not of the
    // starts. Event 2 ended before the player came.
    EXPECT_EQ(icon(), "event_campaign_icon");
    see("00h 0");
    shot("event-icon");
    tap("#HappeningIconUi");
    see("The generals have called you to their table, Guest");
    back();
    // Changes the view twice and so ends where it began, to give a greeting two chances to appear.
    const auto look = [this] {
        for (int view = 0; view < 2; ++view) tap(shows("Map") ? "Map" : "City"), pass(2);
    };
    look();
    play("logout");
    enter();
    look();
    EXPECT_FALSE(shows("The generals")) << "the greeting is shown once";

    // Past 600 seconds event 1 is over, and event 3, which runs until 900, follows.
    pass(420);
    see("Something smells good");
    back();
    EXPECT_EQ(icon(), "event_crafting_icon");
    EXPECT_FALSE(shows("00h"));
    pass(300);
    see("Event has started");
    back();
    EXPECT_EQ(icon(), "event_tokens_icon");
    // About 980 seconds in, some 173000 of the 174000 remain, just over 48 hours, so there is no
    // countdown. 360 seconds later less than 48 hours are left, and it reads 47 hours and
    // fifty-odd minutes.
    EXPECT_FALSE(shows("h ")) << "more than two days are left";
    pass(360);
    see("47h 5");

    play("logout");
    EXPECT_EQ(icon(), "");
    // The first three events are over by now, so when this one ends after 90 seconds, no icon is
    // left.
    inWorld([](practice::World& world) { world.table("benefits").at(4)["ends_at"] = world.now() + 90; });
    enter();
    pass(1);
    EXPECT_EQ(icon(), "event_tokens_icon");
    pass(150);
    EXPECT_EQ(icon(), "");
}

constexpr NavigationPath WELCOME = ViewStates::OVERLAY_FRAME / "FeastWelcome",
                         END = ViewStates::OVERLAY_FRAME / "FeastEnd";

struct Feast : BaseLargeIconHappening {
    bool isPlayerEligibleForHappening() const override { return true; }
    ScreenRow::Key getWelcomeScreenId() const override { return WELCOME; }
    std::string_view getWelcomeKey() const override { return "FEAST_WELCOME"; }
};

struct FeastWelcome : BaseOverlayFrameScreen {
    FeastWelcome() { add<Label>("The feast begins"); }
};
struct FeastWelcomeMediator : Mediator {
    // Records the greeting as seen under the key that Feast::getWelcomeKey() returns; the two
    // strings must stay the same. The saved time is the event's end.
    void onRegister() override {
        _seen->saveEventTimestamp("FEAST_WELCOME", _happenings->get_activeHappening()->get_endsAtMs());
    }
    Inject<HappeningModel> _happenings;
    Inject<PersistentStorageEventHelper> _seen;
};

struct FeastEndPage : BaseInfoPage {
    bool isPlayerEligibleForHappening() const override { return true; }
    std::string getUniqueStorageId() const override { return skin + "_end"; }
    void showInfoPage() override { _navigate->to(END); }
    Inject<NavigationSignal> _navigate;
};
struct FeastEnd : BaseOverlayFrameScreen {
    FeastEnd() { add<Label>("All plates are empty"); }
};

TEST_F(EventsTest, AnEventGreetsThePlayerOnceAndShowsItsPagesOnce) {
    // Set before enter(), so that the client knows the new kinds when the world sends its events.
    // The names "feast" and "end" must match the type in the benefits' params.
    settings.wire = [](Wiring& wiring) {
        wiring.screen<FeastWelcome, FeastWelcomeMediator>(WELCOME);
        wiring.screen<FeastEnd>(END);
        wiring.entry<DataHappeningsFactory>([](DataHappeningsFactory& kinds) { kinds.add("feast", classOf<Feast>); });
        wiring.entry<DataInfoPageFactory>([](DataInfoPageFactory& kinds) { kinds.add("end", classOf<FeastEndPage>); });
    };
    enter("{}", R"({"worlds": {"de1": {"benefits": {
        "1": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 9000, "params": {"type": "feast", "skin": "f"}},
        "2": {"benefit_type": "infopage", "starts_in": 200, "ends_in": 9000, "params": {"type": "end"}}}}}})");
    const auto look = [this] {
        for (const char* view : {"City", "Map"}) tap(view), pass(2);
    };
    see("The feast begins");
    back();
    look();
    // The greeting has had its turn, and the page starts at 200 seconds.
    EXPECT_FALSE(shows("The feast begins") || shows("All plates are empty"));

    pass(240);
    see("All plates are empty");
    back();
    play("logout");
    enter();
    look();
    pass(130);
    EXPECT_FALSE(shows("The feast begins") || shows("All plates are empty"));
}

}  // namespace
}  // namespace korvadia
