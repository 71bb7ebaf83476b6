/*
 * Plays the contest's screens as a player would, through taps, keys and visible text, against a
 * practice world. The tests cover a refused read that ends in a retry, a skin the client does not
 * know, and a choice of units whose numbers change in the town while the question is open.
 */
#include "practice/Town.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/choices/NumberField.h"

namespace korvadia {
namespace {

TEST_F(GameTest, WithoutItsDataTheContestOffersAnotherTry) {
    enter("contest");
    see("The ball is in the air");
    back();
    // The fault must be set before the tap, because opening the contest is what sends this read.
    play("fault refuse ApiKorvathlonAthlete.read");
    tap("#HappeningIconUi");
    see("The gods are against it.");
    see("How the contest works");
    back();
    see("This page could not be loaded.");
    seeNo("The gods are against it.");
    tap("Retry");
    see("your athlete is at level");
}

TEST_F(GameTest, AContestInAnUnknownSkinNeverStarts) {
    enter("contest", R"({"worlds": {"de1": {"benefits": {"1": {"params": {"skin": "korvathlon_moon"}}}}}})");
    pass(130);
    EXPECT_FALSE(shows("Leonidas!"));
    EXPECT_THROW(script().player.placeOfName("HappeningIconUi"), std::runtime_error);
}

// The town's units may change while the player is choosing.
TEST_F(GameTest, TheUnitsToChooseFromAreThoseThatAreAtHome) {
    enter("contest", R"({"worlds": {"de1": {"players": {"1001": {"hints": {"korvathlon_tutorial_mobile": true}}}}}})");
    see("The ball is in the air");
    back();
    tap("#HappeningIconUi");
    see("your athlete is at level");
    tap("#addUnits");
    see("Training points: 2");
    // Changes the units in the server's world and puts them in the news, then makes the client
    // fetch that news at once.
    const auto setAtHome = [&](std::initializer_list<const char*> kinds, int count) {
        inWorld([&](practice::World& world) {
            practice::Record& units = practice::garrison(world, *world.find("towns", world.townsOf(1001).front()));
            for (const char* kind : kinds) units[kind] = count;
            practice::tellUnits(world, units);
        });
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    };
    tap(find<NumberField>());
    key("control+a");
    type("20");
    see("Training points: 40");
    // More units at home raise the limit but leave the chosen 20, worth 2 points each, as they
    // are. With none at home the choice falls to 0.
    setAtHome({"sword"}, 330);
    see("330");
    EXPECT_TRUE(shows("Training points: 40"));
    setAtHome({"sword"}, 0);
    see("Training points: 0");
    checkPicture();
    // With nothing chosen, the return key must not send an order, so the question stays open.
    key("return");
    EXPECT_TRUE(shows("Select units"));
    setAtHome({"slinger", "hoplite", "rider"}, 0);
    see("This city has no units that could train the athlete.");
    checkPicture();
    key("return");
    EXPECT_TRUE(shows("This city has no units"));
}

}  // namespace
}  // namespace korvadia
