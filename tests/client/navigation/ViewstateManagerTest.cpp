/*
 * Follows the ViewstateManager through the moments when navigation is easily upset: back steps,
 * quick changes, pop-ups over pop-ups, logouts, the background and a town under conquest. The
 * tests use the small screens from Screens.h, ask for them by signal and then look at what is
 * shown, what can be touched and what is left in the root's containers. Where the middle of a
 * change matters they use ask() and a short pass(); go() would wait until it is over.
 */
#include "Screens.h"
#include "controls/TextInput.h"
#include "messages/DialogData.h"
#include "messages/LoadingUISignal.h"
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SignalNavigation.h"
#include "models/account/GameDataInitializer.h"
#include "models/town/TownModel.h"
#include "shell/ApplicationRoot.h"
#include "shell/navigation/MainUI.h"

namespace korvadia::tried {
namespace {

class ViewstateManagerTest : public NavigationTest {
protected:
    void showDialog() { get<ShowDialogSignal>().dispatch(make<DialogData>("Delphi", "What shall be?")); }
    // The guide layer is hidden while a pop-up screen is open, so it also tells whether the last
    // one has been cleared away.
    bool showsGuideLayer() { return get<ApplicationRoot>().tutorialGuideContainer->get_visible(); }
};

TEST_F(ViewstateManagerTest, BackLeadsThroughHoldersAsTheyWereLeftToTownMapAndMenu) {
    enter();
    go(ViewStates::CITY);
    go(STOA);
    tap("West");
    see("Hall B");
    shot("navigation-holder");
    go(STOA);  // the same screen again changes nothing
    go(ViewStates::NYI);
    see("COMING SOON");
    shot("navigation-placeholder");
    back();
    see("Hall B");
    back();
    EXPECT_TRUE(isAt(ViewStates::CITY));
    // No overlay is left here, so back moves between the main screens: from the town to the map,
    // then to the main menu, which closes onto the map again.
    back();
    EXPECT_TRUE(isAt(ViewStates::MAP));
    back();
    see("Main menu");
    back();
    EXPECT_TRUE(isAt(ViewStates::MAP));
}

TEST_F(ViewstateManagerTest, TheBackKeyClosesWhatLiesOnTopAndNothingElse) {
    settings.poseAs("android");
    enter();
    // The second argument is the place to which back leads from the Oracle, though it was never
    // visited: "Library" appears further down.
    go(ORACLE, make<NavigationChain>(SCROLLS));
    go(OMEN);
    shot("navigation-popup-frame");
    showDialog();
    see("What shall be?");
    key("return");  // the key was meant for the page before, as the dialog has only just opened
    see("What shall be?");
    pass(1);
    key("return");
    seeNo("What shall be?");
    showDialog();
    see("What shall be?");
    back();
    seeNo("What shall be?");
    see("An omen");

    const auto endWait = get<LoadingUISignal>().show(0);
    // While the loading display is up, the back key is swallowed and the pop-up frame stays.
    key("back");
    endWait();
    see("An omen");
    back();
    EXPECT_TRUE(isAt(ORACLE));

    go(HERALD);
    back();
    // Back closes neither the pop-up screen nor the page beneath it; the screen has to be closed
    // by its own signal.
    EXPECT_TRUE(find<Herald<false>>() && isAt(ORACLE));
    go(ViewStates::CLOSE_POP_UP_SCREEN);
    back();
    see("Library");
    back();
    EXPECT_TRUE(isAt(ViewStates::MAP));

    open("RingMenu.town");
    see("Espionage");
    back();
    seeNo("Espionage");
    EXPECT_TRUE(isAt(ViewStates::MAP));
    back();
    see("Log in");
}

TEST_F(ViewstateManagerTest, WhatIsTypedNeverGoesBehindAQuestion) {
    enter();
    // Added straight to the container, as the test needs only a focused field and no page around
    // it.
    auto* const field = get<ApplicationRoot>().get_activeOverlayContainer()->add<TextInput>();
    field->assignFocus();
    showDialog();
    EXPECT_FALSE(field->hasFocus()) << "a phone's keyboard would hide the dialog's buttons";
}

TEST_F(ViewstateManagerTest, ClosingAllOverlaysAndALogoutCloseThePopUpFrameToo) {
    enter();
    int closedFrames = 0;
    get<OverlayFrameSignalMap>().add(OverlayFrameSignalMap::ON_OVERLAY_FRAME_CLOSED, this, [&] { ++closedFrames; });
    go(ORACLE);
    go(OMEN);
    go(ViewStates::CLOSE_ALL_OVERLAYS);
    EXPECT_FALSE(find<Omen>() || find<Oracle>());
    // Two frames were open, the page's and the pop-up's, but the closing is reported once.
    EXPECT_EQ(closedFrames, 1);
    go(OMEN);
    play("logout");
    EXPECT_FALSE(find<Omen>());
}

TEST_F(ViewstateManagerTest, QuickChangesLeaveTheLastHolderWhole) {
    enter();
    for (const auto id : {ViewStates::NYI, STOA, ViewStates::CLOSE_ALL_OVERLAYS, ViewStates::NOTIFICATIONS, STOA}) {
        ask(id);
        // Shorter than a transition, so each request meets the one before it still moving.
        pass(0.1);
    }
    pass(1);
    // An interrupted fade could leave the holder half transparent, or the old one behind in the
    // inactive container.
    EXPECT_EQ(get<ApplicationRoot>().get_activeOverlayContainer()->get_alpha(), 1);
    EXPECT_EQ(get<ApplicationRoot>().get_inactiveOverlayContainer()->numChildren(), 0);
    tap("West");
    see("Hall B");
}

TEST_F(ViewstateManagerTest, AHolderThatGoesLetsNoTouchThroughToTheTown) {
    enter();
    go(ViewStates::CITY);
    go(STOA);
    const auto isTownHit = [&] {
        // Asks what a touch in the middle of the stage would meet, whether or not the town can be
        // seen there.
        return get<ApplicationRoot>().mainUIContainer->contains(stage().hitTest(stage().localBounds().center()));
    };
    ask(ViewStates::BACK);
    // The holder is still leaving at this point and has to catch the touch.
    pass(0.2);
    EXPECT_FALSE(isTownHit());
    pass(1);
    EXPECT_TRUE(isTownHit());
}

TEST_F(ViewstateManagerTest, APopUpScreenTakesNoTouchesUntilItStandsAndTheOneBelowUntilItHasGone) {
    enter();
    const auto isHit = [&](const Container* popUp) {
        return popUp->contains(stage().hitTest(stage().localBounds().center()));
    };
    ask(BEGGAR);
    pass(0.2);
    // The pointer stays good to the end, because Herald<true> is kept on the stack while the other
    // lies above it.
    const auto* const first = find<Herald<true>>();
    EXPECT_FALSE(isHit(first));
    pass(1);
    EXPECT_TRUE(isHit(first));
    go(HERALD);
    EXPECT_TRUE(isHit(find<Herald<false>>()));
    ask(ViewStates::CLOSE_POP_UP_SCREEN);
    pass(0.2);
    // The upper screen is already closing, but a second quick tap must not reach the one below.
    EXPECT_FALSE(isHit(first));
    pass(1);
    EXPECT_TRUE(isHit(first));
}

TEST_F(ViewstateManagerTest, APopUpScreenTakesThePlaceOfTheLastUnlessThatStays) {
    see("Log in");
    go(HERALD);
    EXPECT_TRUE(!find<PopUpScreen>() && showsGuideLayer());  // outside a world there is no pop-up

    enter();
    ask(HERALD);
    go(BEGGAR);  // ignored, as the first screen is still opening
    EXPECT_TRUE(find<Herald<false>>() && !find<Herald<true>>() && !showsGuideLayer());
    go(BEGGAR);
    go(HERALD);
    // Not lost, only taken off the display: it comes back when the upper one closes.
    EXPECT_FALSE(find<Herald<true>>());
    go(ViewStates::CLOSE_POP_UP_SCREEN);
    EXPECT_TRUE(find<Herald<true>>() && !showsGuideLayer());
    go(ViewStates::CLOSE_POP_UP_SCREEN);
    // Two closings empty the container, so the very first Herald<false> was dropped when the
    // beggar took its place.
    EXPECT_TRUE(get<ApplicationRoot>().popUpScreenContainer->numChildren() == 0 && showsGuideLayer());
}

TEST_F(ViewstateManagerTest, ALogoutInTheMiddleOfEverythingLeavesNothingForTheNextWorld) {
    enter();
    go(STOA);
    ask(HERALD);
    pass(0.1);
    get<NavigationSignal>().dispatch(make<SignalNavigation<WorldLogoutSignal>>());
    see("Log in");
    enter();
    EXPECT_TRUE(!find<Stoa>() && !find<PopUpScreen>() && showsGuideLayer());
    // A pop-up that is still opening makes others be ignored. Had the logout left that mark
    // behind, this one would not appear.
    go(BEGGAR);
    EXPECT_TRUE(find<Herald<true>>());
}

TEST_F(ViewstateManagerTest, InTheBackgroundTheLastMainScreenAndTheLastWishAfterItAreKept) {
    enter();
    play("background");
    // Nothing moves until the return. Then the town is kept as the last main screen and the Oracle
    // as the last wish after it, while the scrolls and the tabs are dropped.
    for (const auto& path : {SCROLLS, ViewStates::CITY, TABS, ORACLE}) ask(path);
    EXPECT_TRUE(isAt(ViewStates::MAP));
    play("foreground");
    see("Oracle of Delphi");
    back();
    EXPECT_TRUE(isAt(ViewStates::CITY));
}

TEST_F(ViewstateManagerTest, ALogoutInTheBackgroundEndsTheWorldsScreensBeforeItsData) {
    enter();
    go(ORACLE);
    play("background");
    ask(STOA);
    game().inTurn([&] { get<WorldLogoutSignal>().dispatch(); });
    // The logout doesn't wait for the foreground as other requests do, and it discards the waiting
    // holder.
    EXPECT_TRUE(isAt(ViewStates::LOADING));
    pass(2);
    play("foreground");
    see("Log in");
    EXPECT_FALSE(find<Stoa>() || find<Oracle>());
}

TEST_F(ViewstateManagerTest, ALoginThatEndsInTheBackgroundArrivesWithItsHud) {
    // Switches navigation off just as the login's data is ready, so the arrival has to wait for
    // the return to the foreground.
    get<GameDataInitializedSignal>().addOnce(this, [&] { get<ViewstateManager>().set_isNavigationEnabled(false); });
    play("try enter");
    EXPECT_TRUE(isAt(ViewStates::LOGIN));
    play("background\n foreground");
    tap("City");
    see("Map");
}

TEST_F(ViewstateManagerTest, ATownThatIsBeingConqueredShowsItsDialogInstead) {
    enter();
    // Set directly on the model, so the refusal is tested without any answer from the server.
    get<TownModel>().get_activeTown()->isBeingConquered = true;
    go(ViewStates::BUILDING_BARRACKS);
    see("being conquered");
    go(ORACLE);
    see("being conquered");
    back();
    back();
    go(ViewStates::CITY);
    see("being conquered");
    EXPECT_TRUE(isAt(ViewStates::MAP));
}

TEST_F(ViewstateManagerTest, ABeginnerWhoArrivesInAConqueredTownStandsOnTheMap) {
    // The takeover aims at town 0, the only one there is, so there is no other town to show on
    // arrival.
    enter(R"({"towns": [{}], "records": {"takeovers": [{"target_town": 0, "finished_in": 600}]}})",
          R"({"worlds": {"de1": {"quests": true}}})");
    see("being conquered");
    EXPECT_TRUE(isAt(ViewStates::MAP));
}

TEST_F(ViewstateManagerTest, BackNeverLeadsFromTheFinderToTheAlliance) {
    enter();
    go(ViewStates::ALLIANCE);
    go(ViewStates::ALLIANCE_SWITCH);  // the player is in no alliance
    back();
    EXPECT_TRUE(isAt(ViewStates::MAP));

    // The entries before and after the alliance become a single one.
    for (const auto id : {STOA, ViewStates::ALLIANCE, STOA, ViewStates::ALLIANCE_SWITCH}) go(id);
    back();
    EXPECT_TRUE(find<Stoa>());
    back();
    EXPECT_TRUE(isAt(ViewStates::MAP));
}

TEST_F(ViewstateManagerTest, AChainThatLeadsNowhereChangesNothing) {
    enter();
    go(ORACLE);
    auto& mainUI = *find<MainUI>();
    for (const auto& path :
         {NavigationPath("foo") / "bar", ViewStates::INTRO_ANIMATION, ViewStates::MAIN_NAVIGATOR / "Atlantis",
          ViewStates::MAIN_NAVIGATOR, ViewStates::OVERLAY_FRAME})
        EXPECT_THROW(mainUI.navigate(make<NavigationChain>(path)), NavigationError) << path.back();
    see("Oracle of Delphi");
    EXPECT_TRUE(mainUI.get_currentMainNavVo()->leadsTo(ViewStates::MAP));
}

}  // namespace
}  // namespace korvadia::tried
