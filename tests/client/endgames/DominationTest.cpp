/*
 * Plays the domination end game through its screens against the practice server. Each test enters
 * a world, steers the server by faults or by changing its tables, lets time pass and checks the
 * visible texts. The calls sent are counted as well, and taking them empties the list, so a count
 * covers only the time since the last taking. The fixture gathers the ways into the window and its
 * tabs.
 */
#include "messages/ViewStates.h"
#include "models/domination/DominationStatusModel.h"
#include "practice/World.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

using practice::Fault;

class Domination : public GameTest {
protected:
    void openWindow() {
        game().inTurn([&] { get<NavigationSignal>().to(ViewStates::DOMINATION_TAB_SCREEN); });
    }
    void openTab(const std::string& name) { play("open DominationTabScreen\n tap #" + name + "\n rest"); }
    // Taps a little inside the first visible text with this beginning, 20 to the right of and 10
    // below its place. Without such a text the test fails instead of tapping elsewhere.
    void tapStartOf(const std::string& text) {
        for (const auto& shown : script().visibleTexts())
            if (shown.text.starts_with(text)) return tap(Point(shown.place.x + 20, shown.place.y + 10));
        FAIL() << text << " is not to be seen";
    }
    bool isFighting() { return get<DominationStatusModel>().getAllianceData(1)->isInLastStand; }
    // Counts the reads since calls were last taken and drops all other calls with them, so calling
    // it without using the result starts a new count.
    int reads() { return int(std::ranges::count(takeCalls(), "ApiDominationStatus.read")); }
    // Moves the end of the first last stand in the table. One must have been started before, as
    // begin() of an empty table must not be dereferenced.
    void endLastStandIn(int seconds) {
        inWorld([=](practice::World& world) {
            world.table("last_stands").begin()->second["finished_at"] = world.now() + seconds;
        });
    }
};

TEST_F(Domination, IsWonByTheLastStand) {
    enter("domination");
    // The read takes two seconds, which leaves time to see that Info is there before Ranking.
    servers().add({.kind = Fault::Delay, .milliseconds = 2000, .call = "ApiDominationStatus.read"});
    openWindow();
    see("Info");
    EXPECT_FALSE(shows("Ranking"));
    see("Ranking");
    tap("#DominationAllianceScreen");
    see("62.5% / 50%");
    see("Time left before the last stand starts");
    EXPECT_FALSE(isFighting());

    servers().add({.kind = Fault::Cut, .call = "ApiAllianceStatusDominations.startLastStandMode"});
    // Forgets the earlier calls, so that the count below covers both the tap on Start and the one
    // on Retry. Together they may show up as one start only.
    takeCalls();
    tap("#start");
    tap("Retry");
    see("6d 23h 59m");
    back();
    see("You have 7 days until the world submits to your rule.");
    rest();
    EXPECT_FALSE(script().player.isKeptWaiting());
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiAllianceStatusDominations.startLastStandMode"), 1);
    tapStartOf("League of Delos has");
    see("Alliance profile");
    back();

    openTab("DominationAllianceScreen");
    see("Hold your domination until time runs out");
    see("6d 23h 59m");
    EXPECT_FALSE(shows("Start"));
    openTab("DominationRankingScreen");
    EXPECT_TRUE(isFighting());
    tap("#prize-1");
    see("Alliance rank: 1");
    back();
    back();

    // 65 seconds pass for an end that is 60 away, so the tab is open at the moment the last stand
    // finishes.
    endLastStandIn(60);
    openTab("DominationAllianceScreen");
    pass(65);
    EXPECT_TRUE(shows("62.5% / 50%"));
    EXPECT_FALSE(shows("Last stand"));
    back();
    see("With 62.5% of the cities on domination islands, your alliance was able");
    openWindow();
    see("The battle for world domination has ended.");
    EXPECT_FALSE(shows("Alliance"));
    play("open TownOverview");
    see("This world will close its gates in 14 days!");
    tap("OK");
    seeNo("World is closing");
}

// The next read is due 12 hours after the last one. Up to 43195 seconds there must be none, and 7
// seconds later, at 43202, both the refused call and its repetition have been made.
TEST_F(Domination, IsCalculatedAgainWhileThePlayerLooks) {
    enter("domination");
    openTab("DominationRankingScreen");
    // The new goal is known to the server alone. Seeing 70% at the end proves that the second read
    // reached the screen.
    inWorld([](practice::World& world) { world.settings()["domination_goal"] = 70; });
    reads();
    servers().add({.kind = Fault::Refuse, .call = "ApiDominationStatus.read"});
    pass(12 * 3600 - 5);
    EXPECT_EQ(reads(), 0);
    pass(7);
    EXPECT_EQ(reads(), 2);  // the first call was refused, so there is a second one
    pass(60);
    EXPECT_EQ(reads(), 0);
    tap("#DominationAllianceScreen");
    see("62.5% / 70%");
    see("Reach world domination to start the last stand");
}

// 120 days are 10368000 seconds and started_in is 60 short of them, so passing 65 goes 5 seconds
// beyond the beginning. The window stays open meanwhile and has to change by itself.
TEST_F(Domination, BeginsWhileThePlayerWatchesTheClock) {
    // the domination era begins in a minute
    enter("domination", R"({"alliance_id": 0, "worlds": {"de1": {"started_in": -10367940, "last_stands": null}}})");
    openWindow();
    see("The battle for world domination has not yet started.");
    EXPECT_FALSE(shows("Ranking"));
    pass(65);
    see("The battle for world domination has started.");
    EXPECT_TRUE(shows("Ranking"));
    play("tap \"Join alliance\"\n rest\n back");
    see("The battle for world domination has started.");
}

TEST_F(Domination, OffersAnotherTryWhereThereIsNothingToShow) {
    enter("domination");
    openWindow();
    see("Ranking");
    back();
    // Logging out and in comes between the good read and the refused one, so the page must not
    // rely on what was read before the logout.
    play("logout\n enter");
    servers().add({.kind = Fault::Refuse, .call = "ApiDominationStatus.read"});
    openWindow();
    see("The gods are against it.");
    // The short message has to vanish again, while the page with Retry stays until the player
    // taps.
    seeNo("The gods are against it.");
    see("This page could not be loaded.");
    tap("Retry");
    see("Ranking");
    back();
    play("logout\n enter");

    servers().add({.kind = Fault::Delay, .milliseconds = 5000, .call = "ApiDominationStatus.read"});
    servers().add({.kind = Fault::Refuse, .call = "ApiDominationStatus.read"});
    openWindow();
    // The player leaves while the read is still delayed. After 10 seconds, twice the delay, its
    // failure must neither block the player nor throw him out of the world.
    game().inTurn([&] { get<NavigationSignal>().to(ViewStates::CITY); });
    pass(10);
    EXPECT_FALSE(script().player.isKeptWaiting());
    see("Quests");  // the player is still in the world
}

}  // namespace
}  // namespace korvadia
