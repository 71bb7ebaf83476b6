#include <gmock/gmock.h>

#include <sstream>

#include "controls/ScreenNavigator.h"
#include "core/Mediator.h"
#include "core/Timer.h"
#include "messages/ViewStates.h"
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
    MisspeltScreen() { add<Label>("Level %1s"); }
};
struct DeadEndScreen : Screen {};

TEST(TourTest, TellsEveryScreenThatIsWrong) {
    const auto wire = [](Wiring& wiring) {
        wiring.screen<MisspeltScreen>(ViewStates::MAIN_NAVIGATOR / "misspelt");
        wiring.screen<DeadEndScreen>(ViewStates::MAIN_NAVIGATOR / "dead end");
    };
    std::ostringstream said;
    EXPECT_FALSE((Tour{smallPhone(wire), FOLDER, "MisspeltScreen"}.run(said)));
    EXPECT_THAT(said.str(), HasSubstr("shows a raw \"%1s\""));
    EXPECT_FALSE((Tour{smallPhone(wire), FOLDER, "DeadEndScreen"}.run(said)));
    EXPECT_THAT(said.str(), HasSubstr("DeadEndScreen: the back key does not lead to town or map"));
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
