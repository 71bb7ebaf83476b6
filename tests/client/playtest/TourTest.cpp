#include <gmock/gmock.h>

#include <sstream>

#include "controls/ScreenNavigator.h"
#include "core/Mediator.h"
#include "core/Timer.h"
#include "messages/ViewStates.h"
#include "models/account/LoginCompletion.h"
#include "playtest/monkey/Monkey.h"
#include "playtest/tour/Tour.h"
#include "ui/Kit.h"

namespace korvadia {
namespace {

using testing::HasSubstr;

const std::string FOLDER = KORVADIA_SOURCE "/build/pictures/TourTest";

PracticeGameSettings smallPhone(void (*wire)(Wiring&) = nullptr) {
    return {.platform = "android", .width = 320, .height = 480, .dpi = 160, .wire = wire};
}

struct MisspeltScreen : Screen {
    MisspeltScreen() { add<Label>("Level %1s")->place(120, 240); }
};
struct DeadEndScreen : Screen {};

struct HoardingScreen : Screen {};
struct HoardingMediator : Mediator {
    void onRegister() override {
        hoard.push_back(this);
        timer.repeat(1000);
        Window::current().keyUp.add(this, &HoardingMediator::onKeyUp, 1000);
    }
    void onRemove() override { Window::current().keyUp.remove(this, &HoardingMediator::onKeyUp); }
    void onKeyUp(KeyEvent& event) {
        event.stopAtOnce();
        navigate->to(ViewStates::MAP);
    }
    static inline std::vector<Ref<Mediator>> hoard;
    Timer timer;
    Inject<NavigationSignal> navigate;
};

TEST(TourTest, TellsEveryScreenThatIsWrong) {
    const auto wire = [](Wiring& wiring) {
        wiring.screen<MisspeltScreen>(ViewStates::MAIN_NAVIGATOR / "misspelt");
        wiring.screen<DeadEndScreen>(ViewStates::MAIN_NAVIGATOR / "dead end");
        wiring.screen<HoardingScreen, HoardingMediator>(ViewStates::MAIN_NAVIGATOR / "hoard");
    };
    std::ostringstream said;
    EXPECT_FALSE((Tour{smallPhone(wire), FOLDER, "MisspeltScreen"}.run(said)));
    EXPECT_THAT(said.str(), HasSubstr("shows a raw \"%1s\""));
    EXPECT_FALSE((Tour{smallPhone(wire), FOLDER, "DeadEndScreen"}.run(said)));
    EXPECT_THAT(said.str(), HasSubstr("DeadEndScreen: the back key does not lead to town or map"));
    EXPECT_FALSE((Tour{smallPhone(wire), FOLDER, "HoardingScreen"}.run(said)));
    EXPECT_THAT(said.str(), HasSubstr("1 more mediators are held; they grew with HoardingScreen"));
    EXPECT_THAT(said.str(), HasSubstr("1 more timers are held"));
    HoardingMediator::hoard.clear();
}

// It takes every touch, and the back key too.
struct Trap : Quad {
    Trap() : Quad(2000, 2000) { Window::current().keyUp.add(this, &Trap::onKeyUp, 1000); }
    void onKeyUp(KeyEvent& event) { event.stopAtOnce(); }
};
struct SetTrapCommand : Command {
    void execute() { Stage::current().add<Trap>(); }
};

TEST(MonkeyTest, NoticesWhenItIsStuck) {
    const auto wire = [](Wiring& wiring) { wiring.commandOnce<InitialViewInitializedSignal, SetTrapCommand>(); };
    std::ostringstream diary;
    EXPECT_THAT(Monkey(smallPhone(wire), 1, diary, FOLDER).play(10), HasSubstr("The player is stuck"));
}

TEST(MonkeyTest, ASeedPlaysTheSameAgainAndSoDoesItsScript) {
    const auto play = [](std::ostream& diary) {
        Monkey monkey(smallPhone(), 7, diary, FOLDER);
        EXPECT_EQ(monkey.play(40), "");
    };
    std::ostringstream first, second;
    play(first);
    play(second);
    EXPECT_EQ(first.str(), second.str());
    PracticeGame game(smallPhone());
    Script(game, second, FOLDER).runAll(first.str());
}

}  // namespace
}  // namespace korvadia
