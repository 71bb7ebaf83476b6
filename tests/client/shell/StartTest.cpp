

/*
 * Follows the game from its first screen into a world and back, and checks what must hold all
 * along: little work when nothing moves, none in the background, no memory kept after a logout,
 * and dialogs that answer once. Most tests first wait for a text of the start screen, so that the
 * game is ready for signals. Some then tap like a player, while others dispatch a signal directly
 * to reach a state that is hard to time by hand.
 */
#include "assets/AssetManager.h"
#include "messages/DialogData.h"
#include "messages/ErrorSignals.h"
#include "messages/LoadingSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "screens/map/UIMapView.h"
#include "shell/Application.h"
#include "support/AllocatedBytes.h"
#include "support/GameTest.h"
#include "ui/dialogs/ExternalLinks.h"

namespace korvadia {
namespace {

class StartTest : public GameTest {
protected:
    // Waits first until the map view exists and then until the game has come to rest, because the
    // view can be found before the login's remaining work is done.
    void awaitMap() {
        EXPECT_TRUE(script().player.await([&] { return find<UIMapView>(); }));
        rest();
    }
};

TEST_F(StartTest, AGuestIsInAWorldByOneTap) {
    see("New player");
    tap("New player");
    awaitMap();
    EXPECT_THAT(takeCalls(), testing::Contains("ApiGameLogin.loginFinished"));
}

TEST_F(StartTest, TheBackKeyLeadsFromFormsAndWorldsBackToTheStart) {
    settings.platform = "android";  // on a desktop the back key opens the menu when the player is in a world
    play("until \"Log in\"\n tap \"Log in\"\n until \"Password\"\n key back\n until \"New player\"");
    tap("New player");
    awaitMap();
    back();
    see("Play");
}

TEST_F(StartTest, TheFirstStartIsCountedOnceForAnInstallation) {
    settings.platform = "ios";
    pass(1);
    // The restarted game runs on the same device, so the counter lives on and would be 2 if the
    // second start were counted as well.
    game().restart();
    pass(1);
    EXPECT_EQ(game().device.attribution.registered, 1);
}

TEST_F(StartTest, TicksFastOnlyWhileSomethingMoves) {
    play("until \"Log in\"\n wait 1");
    EXPECT_EQ(stage().get_frameRate(), Stage::CALM_RATE);
    get<ToastNotificationSignal>().dispatch("Welcome");
    // The toast is moving after 0.2 seconds. One second later the movement is over, and the rate
    // has to fall back without any further event.
    pass(0.2);
    EXPECT_EQ(stage().get_frameRate(), Stage::BRISK_RATE);
    pass(1);
    EXPECT_EQ(stage().get_frameRate(), Stage::CALM_RATE);
}

TEST_F(StartTest, RestsInTheBackgroundAndKeepsTheLastWish) {
    enter();
    auto& navigate = get<NavigationSignal>();
    play("background");
    // Calls and frames are noted only once the game is in the background, so that the following
    // minute must add nothing to either. The empty result of play() means that no call was listed.
    takeCalls();
    const int frames = stage().get_drawnFrames();
    // Of two wishes made in the background the later one counts. It is LOADING, so no map view may
    // be found after the return.
    navigate.dispatch(make<NavigationChain>(ViewStates::CITY));
    navigate.dispatch(make<NavigationChain>(ViewStates::LOADING));
    EXPECT_EQ(play("wait 60\n calls"), "");
    EXPECT_EQ(stage().get_drawnFrames(), frames);
    play("foreground");
    pass(0.5);
    EXPECT_FALSE(find<UIMapView>());
    EXPECT_GT(stage().get_drawnFrames(), frames);
}

TEST_F(StartTest, TheLoadingScreenShowsHowFarPicturesAndDownloadsAre) {
    see("Log in");
    auto& pictures = get<AssetManager>().get_onLoadingProgressUpdateSignal();
    get<NavigationSignal>().dispatch(make<NavigationChain>(ViewStates::LOADING));
    pass(0.1);
    // 3 of 4 pictures give 75%. Then all pictures and 250 of 1000 bytes of a download give the
    // mean of 100% and 25%, which is 62.5% and is shown as 62%.
    pictures.dispatch(3, 4);
    see("Loading... 75%");
    pictures.dispatch(1, 1);
    get<DownloaderProgressSignal>().dispatch(250, 1000);
    see("Loading... 62%");
}

// If a waiting task still uses something that was deleted, the sanitizers notice that.
TEST_F(StartTest, TheGameCanEndWhileItEntersAWorld) {
    see("New player");
    // The delay keeps this call open far beyond the two seconds of waiting, and the list of calls
    // proves that it was made. The restart thus hits the game in the middle of entering.
    play("fault delay 20000 ApiGameLogin.finalizeGameLogin\n tap \"New player\"\n wait 2");
    EXPECT_THAT(takeCalls(), testing::Contains("ApiGameLogin.finalizeGameLogin"));
    game().restart();
    see("Log in");
}

// Objects that remain after a logout would add up.
TEST_F(StartTest, AVisitToAWorldLeavesNothingBehind) {
    const auto visit = [&] {
        play("until \"Log in\"\n tap #entry");
        awaitMap();
        play("logout\n until \"Log in\"\n wait 3");
        takeCalls();
    };
    const auto countViews = [&] { return std::ranges::count(play("tree"), '\n'); };
    // Two visits come before the first measurement, so that most of what is created once and then
    // kept exists already.
    visit();
    visit();
    const auto views = countViews();
    // If nothing were measured, every growth would be 0 and the test would pass for no reason. The
    // limit is one mebibyte.
    ASSERT_GT(allocatedBytes(), 1u << 20) << "the memory is not being measured";
    std::vector<double> growth;
    for (int i = 0; i < 11; ++i) {
        // Kept as a double, so that a visit which frees more than it allocates gives a negative
        // growth and does not wrap around.
        const double before = allocatedBytes();
        visit();
        growth.push_back(allocatedBytes() - before);
    }
    EXPECT_EQ(countViews(), views);
    std::ranges::sort(growth);
    // Of 11 sorted values, index 5 is the middle one, so up to five visits may allocate more
    // without failing the test. The limit is 20 << 10, or 20,480 bytes for one visit.
    EXPECT_LT(growth[5], 20 << 10) << "the median: what is made only once, at any visit, is no leak";
}

TEST_F(StartTest, AnErrorThatNobodyCaughtIsShownAndTheGameGoesOn) {
    see("Log in");
    expectComplaint("Uncaught error: out of olives");
    // Thrown from a task of the loop, where no caller of the test could catch it. The complaint
    // has to be announced beforehand, as it is expected here.
    game().loop.post([] { throw std::runtime_error("out of olives"); });
    play("until \"An unexpected error occurred\"\n tap \"Restart\"\n wait 1");
    EXPECT_FALSE(shows("An unexpected error occurred"));
    play("tap \"Log in\"\n until \"Password\"");
}

TEST_F(StartTest, ALinkOpensOnlyWhenThePlayerAgrees) {
    // Appends the addresses instead of replacing them, so that a refused link or a second opening
    // would show up in the final comparison.
    struct Browser : Listener {
        void open(const std::string& url) { opened += url; }
        std::string opened;
    } browser;
    game().device.window.addressOpened.add(&browser, &Browser::open);
    see("Log in");
    auto& link = get<OpenExternalLinkSignal>();
    link.dispatch("https://no.example");
    tap("Cancel");
    link.dispatch("https://yes.example");
    tap("OK");
    EXPECT_EQ(browser.opened, "https://yes.example");
}

TEST_F(StartTest, ADialogAnswersOnceAndAnotherMeanwhileIsDropped) {
    struct Player : Listener {
        void onConfirm() { ++confirmed; }
        void onCancel() { ++cancelled; }
        int confirmed = 0, cancelled = 0;
    } player;
    see("Log in");
    const auto ask = [&](const char* headline) {
        auto data = make<DialogData>(headline, "Shall it be?", Callable<>(&player, &Player::onConfirm));
        data->cancelCallback = {&player, &Player::onCancel};
        get<ShowDialogSignal>().dispatch(data);
        pass(0.1);
    };
    // The second question comes while the first is still open, and its headline must not appear.
    // The third comes after the first was answered and gets its own answer, so a dropped dialog
    // does not block later ones.
    ask("First");
    ask("Second");
    EXPECT_FALSE(shows("Second"));
    tap("OK");
    EXPECT_EQ(player.confirmed, 1);
    ask("Third");
    tap("Cancel");
    EXPECT_EQ(player.cancelled, 1);
    EXPECT_FALSE(shows("Third"));
}

}  // namespace
}  // namespace korvadia
