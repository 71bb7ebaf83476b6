/*
 * Proves that the two automatic players, the tour through the screens and the monkey, notice
 * faults, by building these into a small practice game. The screens, mediators and commands below
 * each carry one fault, and a wire function puts them into the game before it starts. The tour
 * writes what it finds to a stream, while the monkey returns it as text, empty if nothing was
 * wrong. The last test shows that a seed, and the diary written from it, can be played again.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "controls/ScreenNavigator.h"
#include "core/Mediator.h"
#include "core/Timer.h"
#include "messages/ViewStates.h"
#include "models/account/LoginCompletion.h"
#include "models/premium/PremiumRequestSignals.h"
#include "playtest/monkey/Monkey.h"
#include "playtest/tour/Tour.h"
#include "server/sync/RemoteNotificationModel.h"
#include "ui/Kit.h"
#include "ui/frames/StageShade.h"
#include "widgets/header/BaseHeader.h"

namespace korvadia {
namespace {

using testing::AllOf;
using testing::HasSubstr;

const std::string FOLDER = KORVADIA_SOURCE "/build/pictures/TourTest";

// Since wire is a plain function pointer, the lambdas given for it can't capture anything.
PracticeGameSettings smallPhone(void (*wire)(Wiring&) = nullptr) {
    return {.platform = "android", .width = 320, .height = 480, .dpi = 160, .wire = wire};
}

struct MisspeltScreen : Screen {
    MisspeltScreen() { add<Label>("Level %1s", "YELLOW_TEXT")->place(120, 240); }
};
// It has no mediator and no key listener, so nothing here answers the back key.
struct DeadEndScreen : Screen {};

// A screen from which the back key leads to the map, but which leaves something behind.
struct CarelessMediator : Mediator {
    virtual void leaveBehind() = 0;
    void onRegister() override {
        // The high priority, together with stopAtOnce() in onKeyUp, lets this mediator handle the
        // back key itself. The way to the map then works, and what is left behind remains the
        // fault to be found.
        Window::current().keyUp.add(this, &CarelessMediator::onKeyUp, 1000);
        leaveBehind();
    }
    // Without this the listener would stay as well, and go on taking the back key on other
    // screens.
    void onRemove() override { Window::current().keyUp.remove(this, &CarelessMediator::onKeyUp); }
    void onKeyUp(KeyEvent& event) {
        event.stopAtOnce();
        navigate->to(ViewStates::MAP);
    }
    Inject<NavigationSignal> navigate;
};

struct HoardingScreen : Screen {};
struct HoardingMediator : CarelessMediator {
    void leaveBehind() override {
        // The reference keeps the mediator alive after its screen is gone, and its running timer
        // with it. That gives both findings, one more mediator and one more timer.
        hoard.push_back(this);
        timer.repeat(1000);
    }
    static inline std::vector<Ref<Mediator>> hoard;
    Timer timer;
};

struct ShadyScreen : Screen {};
struct ShadyMediator : CarelessMediator {
    // The shade goes on the stage and not on the screen, so it outlasts the screen. It lets
    // touches through, or the tour could not go on tapping.
    void leaveBehind() override { Stage::current().add<StageShade>(0.3)->set_touchable(false); }
};

struct BeheadingScreen : Screen {};
struct BeheadingMediator : CarelessMediator {
    // The header belongs to the game and not to this screen, so its alpha of 0 remains after
    // leaving.
    void leaveBehind() override { Sight(Stage::current()).find<BaseHeader>()->set_alpha(0); }
};

TEST(TourTest, TellsEveryScreenThatIsWrong) {
    const auto wire = [](Wiring& wiring) {
        wiring.screen<MisspeltScreen>(ViewStates::MAIN_NAVIGATOR / "misspelt");
        wiring.screen<DeadEndScreen>(ViewStates::MAIN_NAVIGATOR / "dead end");
        wiring.screen<HoardingScreen, HoardingMediator>(ViewStates::MAIN_NAVIGATOR / "hoard");
        wiring.screen<ShadyScreen, ShadyMediator>(ViewStates::MAIN_NAVIGATOR / "shade");
        wiring.screen<BeheadingScreen, BeheadingMediator>(ViewStates::MAIN_NAVIGATOR / "no header");
    };
    const auto tourOf = [&](const char* screen) {
        std::ostringstream said;
        EXPECT_FALSE((Tour{smallPhone(wire), FOLDER, screen, {"empire"}}.run(said))) << screen;
        return said.str();
    };
    EXPECT_THAT(tourOf("MisspeltScreen"), HasSubstr("shows a raw \"%1s\""));
    EXPECT_THAT(tourOf("DeadEndScreen"), HasSubstr("DeadEndScreen: the back key does not lead to town or map"));
    EXPECT_THAT(tourOf("ShadyScreen"), HasSubstr("a shade stays"));
    EXPECT_THAT(tourOf("BeheadingScreen"), HasSubstr("Header has not come back"));
    EXPECT_THAT(tourOf("HoardingScreen"), AllOf(HasSubstr("1 more mediators are held; they grew with HoardingScreen"),
                                                HasSubstr("1 more timers are held")));
    // The list is static and would otherwise hold the mediator beyond this test.
    HoardingMediator::hoard.clear();
}

// A view that takes every touch, and also the back key.
struct Trap : Quad {
    // Far larger than the phone's 320 by 480, so no touch gets past it.
    Trap() : Quad(2000, 2000) { Window::current().keyUp.add(this, &Trap::onKeyUp, 1000); }
    void onKeyUp(KeyEvent& event) { event.stopAtOnce(); }
};
// Takes each record for news, and asks for more.
struct AskAgainCommand : Command {
    void execute() { news->fetchInBackground({}); }
    Inject<RemoteNotificationModel> news;
};
struct SetTrapCommand : Command {
    void execute() { Stage::current().add<Trap>(); }
};

TEST(MonkeyTest, NoticesWhenItIsStuck) {
    // One trap is enough to block everything, so the command is bound for a single run.
    const auto wire = [](Wiring& wiring) { wiring.commandOnce<InitialViewInitializedSignal, SetTrapCommand>(); };
    std::ostringstream diary;
    EXPECT_THAT(Monkey(smallPhone(wire), 1, diary, FOLDER).play(10), HasSubstr("The player is stuck"));
}

TEST(MonkeyTest, NoticesThatTheClientAsksWithoutAPause) {
    // Fetching whenever the signal comes makes a circle in which one answer sets off the next
    // request.
    const auto wire = [](Wiring& wiring) { wiring.command<PremiumFeatureUpdateSignal, AskAgainCommand>(); };
    std::ostringstream diary;
    EXPECT_THAT(Monkey(smallPhone(wire), 1, diary, FOLDER).play(10), HasSubstr("The client asks without a pause"));
}

TEST(MonkeyTest, ASeedPlaysTheSameAgainAndSoDoesItsScript) {
    const auto play = [](std::ostream& diary) {
        Monkey monkey(smallPhone(), 7, diary, FOLDER);
        EXPECT_EQ(monkey.play(40), "");
    };
    // The diaries are compared before the script runs, because the script writes into second as
    // well. The first diary remains unchanged and serves as the script for a new game.
    std::ostringstream first, second;
    play(first);
    play(second);
    EXPECT_EQ(first.str(), second.str());
    PracticeGame game(smallPhone());
    Script(game, second, FOLDER).runAll(first.str());
}

}  // namespace
}  // namespace korvadia
