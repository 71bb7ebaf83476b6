#include "practice/Town.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

TEST_F(GameTest, WithoutItsDataTheContestClosesAndTakesItsHelpAlong) {
    enter("contest");
    see("The ball is in the air");
    back();
    play("fault refuse ApiKorvathlonAthlete.read");
    tap("#HappeningIconUi");
    see("The gods are against it.");
    seeNo("The gods are against it.");
    EXPECT_FALSE(shows("How the contest works") || shows("Great Ball Games"));
    tap("#HappeningIconUi");
    see("your athlete is at level");
}

TEST_F(GameTest, AContestInAnUnknownSkinNeverStarts) {
    enter("contest", R"({"worlds": {"de1": {"benefits": {"1": {"params": {"skin": "korvathlon_moon"}}}}}})");
    pass(130);
    EXPECT_FALSE(shows("Leonidas!"));
    EXPECT_THROW(script().player.placeOfName("HappeningIconUi"), std::runtime_error);
}

// They may leave while he is choosing.
TEST_F(GameTest, TheUnitsToChooseFromAreThoseThatAreAtHome) {
    enter("contest", R"({"worlds": {"de1": {"players": {"1001": {"hints": {"korvathlon_tutorial_mobile": true}}}}}})");
    see("The ball is in the air");
    back();
    tap("#HappeningIconUi");
    see("your athlete is at level");
    tap("#addUnits");
    see("Training points: 320");
    inWorld([](practice::World& world) {
        practice::Record& units = practice::garrison(world, *world.find("towns", world.townsOf(1001).front()));
        for (const char* kind : {"sword", "slinger", "hoplite", "rider"}) units[kind] = 0;
        practice::tellUnits(world, units);
    });
    get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    see("This city has no units that could train the athlete.");
    checkPicture();
    key("return");
    EXPECT_TRUE(shows("This city has no units"));
}

}  // namespace
}  // namespace korvadia
