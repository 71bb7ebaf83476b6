/*
 * Checks the frame that surrounds the client's screens: where the page begins, what the town
 * selector, tabs and badges show, where back and close lead, and what a resize changes. The tests
 * navigate by signals or taps and then compare positions, active tabs or list places with exact
 * numbers. Most positions assume the 640 by 960 window, so a test that needs another size sets it
 * before entering or resizes on the way.
 */
#include "Screens.h"
#include "core/JsonValue.h"
#include "device/Window.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/reports/ReportStatusModel.h"
#include "models/town/TownModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "screens/map/UIMapView.h"
#include "shell/navigation/OverlayFrame.h"
#include "ui/lists/BaseList.h"
#include "widgets/header/CitySelector.h"

namespace korvadia::tried {
namespace {

class FrameTest : public NavigationTest {
protected:
    // Needs an open frame whenever a selector exists, since only the selector is tested for null.
    bool framesTownSelector() { return find<CitySelector>() && find<OverlayFrame>()->contains(find<CitySelector>()); }
    std::string activeTown() { return get<TownModel>().get_activeTown()->name; }
    // Clicks with the mouse at a point of the window.
    void click(Point at) {
        // Takes window coordinates and goes through the window's own pointer signal, so it can
        // also hit places beside the stage. Time passes after each phase so that press and release
        // arrive apart.
        for (const auto phase : {PointerEvent::Began, PointerEvent::Ended}) {
            Window::current().pointer.dispatch({.phase = phase, .x = float(at.x), .y = float(at.y)});
            pass(0.05);
        }
        rest();
    }
};

TEST_F(FrameTest, AScreensSettingsLastUntilAnotherIsShown) {
    enter("two-towns");
    // The second visit goes to the screen that is already open; its paper height and town selector
    // must survive that.
    for (int visit = 0; visit < 2; ++visit) {
        go(ORACLE);
        EXPECT_EQ(find<Oracle>()->boundsIn(nullptr).y, 300 + 96 - 20 + 6);
        EXPECT_TRUE(framesTownSelector());
    }
    get<OverlayFrameSignalMap>().dispatch(OverlayFrameSignalMap::SET_PAPER_HEIGHT, 400);
    get<OverlayFrameSignalMap>().dispatch(OverlayFrameSignalMap::SET_AVATAR, OverlayFrameAvatarVo{"tab_icon_units", 2});
    shot("navigation-frame");
    // The new height counts from the bottom: 960 - 50 - 400 + 6 puts the page at 516, where it was
    // at 382 before.
    EXPECT_EQ(find<Oracle>()->boundsIn(nullptr).y, 960 - 50 - 400 + 6);

    go(SCROLLS, make<NavigationChain>(ORACLE));
    // Scrolls begins at 138, so neither the height of 400 nor the town selector was carried over
    // from the oracle.
    EXPECT_EQ(find<Scrolls>()->boundsIn(nullptr).y, 56 + 96 - 20 + 6);
    EXPECT_FALSE(framesTownSelector());
    shot("navigation-frame-back");
    // The chain given with the scrolls makes back lead to the oracle, while the close button
    // leaves for the map.
    tap("#OverlayFrame.back");
    see("Oracle of Delphi");
    tap("#GuideViewNames.SCREEN_CLOSE_BUTTON");
    EXPECT_TRUE(isAt(ViewStates::MAP));
}

TEST_F(FrameTest, ANoticeIsNoHigherThanItNeeds) {
    // Has to be set before entering. The tall window leaves room for a short notice to begin far
    // below the top, whereas the menu still starts at 138.
    settings.height = 1300;
    enter("empire");
    const auto topOf = [&](const char* screen) {
        open(screen);
        rest();
        return find<BaseOverlayFrameScreen>()->boundsIn(nullptr).y;
    };
    EXPECT_GT(topOf("OlympusPostTemplesSpawnedScreen"), 400);  // a picture and a line
    EXPECT_EQ(topOf("MainMenuScreen"), 56 + 96 - 20 + 6);
}

TEST_F(FrameTest, ThePopUpFrameOverTheMapClosesToIt) {
    enter();
    // No screen goes by this name, so the pop-up frame shows its placeholder.
    go(ViewStates::POPUP_SCREEN / "Unbuilt");
    see("Coming soon");
    shot("navigation-popup-placeholder");
    back();
    EXPECT_TRUE(isAt(ViewStates::MAP));
}

TEST_F(FrameTest, BackFindsAListWhereItWas) {
    enter("empire");
    // A detail page, another window and another screen of the frame open over these pages, and a window over a detail.
    for (const char* screen :
         {"HarbourUnitsScreen", "AllianceMemberListScreen", "AllianceSubForumScreen", "OverviewMemberScreen"}) {
        SCOPED_TRACE(screen);
        open(screen);
        script().player.wheel({320, 600}, -10);
        rest();
        const BaseList* const list = find<BaseList>();
        const double place = list->get_verticalScrollPosition();
        // Without this a list that never scrolled would pass the comparison at the end.
        EXPECT_GT(place, 0);
        tap(Point{320, 600});
        rest();
        // The old list is compared by address only and must not be read from here on, as its page
        // may be gone. Its place was saved beforehand for that reason.
        EXPECT_NE(find<BaseList>(), list);
        // Where the tapped row offers a choice first, this goes one window deeper before the way
        // back.
        if (shows("To profile")) play("tap \"To profile\"\n rest");
        back();
        ASSERT_TRUE(find<BaseList>());
        EXPECT_NEAR(find<BaseList>()->get_verticalScrollPosition(), place, 1);
    }
}

TEST_F(FrameTest, TheTownSelectorLeadsRoundByArrowsAndSwipes) {
    enter("two-towns");
    go(ORACLE);
    const auto tapArrow = [&](const char* name) {
        tap(name);
        rest();
        return activeTown();
    };
    // With two towns both arrows lead to the other one, so the names can't tell left from right;
    // the scroll direction checked below does.
    EXPECT_EQ(tapArrow("#CitySelector.left"), "Nemea");
    see("Nemea");
    EXPECT_EQ(tapArrow("#CitySelector.right"), "Megara");
    EXPECT_FALSE(get<TownModel>().isCitylistScrollDirectionAscending);
    // A swipe of 190 to the left gives the ascending direction, the opposite of the tap on the
    // right arrow.
    play("drag 410,105 220,105\n rest");
    EXPECT_EQ(activeTown(), "Nemea");
    EXPECT_TRUE(get<TownModel>().isCitylistScrollDirectionAscending);

    go(STOA);  // the new selector starts at the active town, and doesn't change it
    see("Nemea");
    EXPECT_EQ(activeTown(), "Nemea");
    // The selector on show has to take up the new name without being opened again.
    get<TownModel>().setTownNameForActiveTown("Argos");
    see("Argos");
    tap("Argos");
    seeNo("STOA");
}

TEST_F(FrameTest, ATabScreenOpensAtTheTabOfItsPathAndMayBeKeptWithTheFrame) {
    enter();
    go(TABS / "scrolls");
    see("Library");
    go(ORACLE);
    // The path names no tab this time, so the page opens at the one last shown.
    go(TABS);
    see("Library");
    tap("Nothing");
    see("Coming soon");
    tap("Books");
    back();
    // Books was tapped last, but after the step back the page must open at the placeholder of
    // Nothing again.
    go(TABS);
    see("Coming soon");
}

TEST_F(FrameTest, TheBadgesOfTheCommunicationTabsFollowTheServer) {
    settings.poseAs("notch");
    enter();
    // Set before the page opens, so the badge is first drawn from the model: 12 is above nine and
    // becomes "9+". The signal further down then changes a badge already on show, and zero removes
    // it.
    get<ReportStatusModel>().update(JsonValue::parse(R"({"has_new_messages": true, "count_new_messages": 12})"));
    go(ViewStates::REPORTS);
    see("9+");
    EXPECT_EQ(find<TabScreen>()->get_activeTabId(), "ReportsScreen");
    shot("navigation-communication");
    get<BadgesSignalMap>().dispatch(BadgesSignalMap::ON_MESSAGES_BADGE_UPDATE, 0);
    seeNo("9+");
}

TEST_F(FrameTest, AVillageThatIsNotBuiltLocksItsOtherTabs) {
    enter("empire");
    // Opens the first village with the wanted lock state and returns the id of its active tab. The
    // text for no match makes a missing village readable in the failure.
    const auto openVillage = [&](bool isUnlocked) {
        for (const auto& [id, relation] : get<FarmtownRelationsModel>().get_farmTownRelations())
            if (relation->get_isUnlocked() == isUnlocked) {
                get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(id));
                rest();
                return find<TabScreen>()->get_activeTabId();
            }
        return std::string("no such village");
    };
    EXPECT_EQ(openVillage(false), "BattlepointVillageUpgradeScreen");
    see("Build");
    shot("navigation-village");
    // The tap is answered with a message, and the upgrade tab has to stay the active one.
    tap("Units");
    see("You have to build the farming village first.");
    EXPECT_EQ(find<TabScreen>()->get_activeTabId(), "BattlepointVillageUpgradeScreen");
    EXPECT_EQ(openVillage(true), "BattlepointVillageResourcesScreen");
    see("Upgrade");

    go(ViewStates::MAP);
    play("resize 640x1138");  // the tabs above the page stay in place
    openVillage(true);
    play("resize 640x960");
    go(ViewStates::INVENTORY);
    openVillage(true);
    see("Collect");
    shot("navigation-village-lower");
}

TEST_F(FrameTest, AWindowMadeTallerIsFilled) {
    enter();
    open("BarracksUnitsScreen");
    play("resize 640x1400\n rest");
    // The stage keeps its own width, so the window's height is scaled by stage width / 640; a
    // stage 640 wide would be 1400 high.
    EXPECT_EQ(stage().get_stageHeight(), 1400 * stage().get_stageWidth() / 640);
    EXPECT_EQ(find<BaseScreenHolder>()->get_height(), stage().get_stageHeight());
    shot("taller");
    play("back\n rest");
    shot("taller-town");
    open("MainMenuScreen");
    shot("taller-menu");
    play("resize 1600x900\n open TempleScreen\n rest\n resize 640x1400\n rest");
    shot("taller-temple");
}

TEST_F(FrameTest, AResizeOnlyScalesWhatIsOnShow) {
    enter("two-towns");
    go(TABS / "scrolls");
    auto* const scrolls = find<Scrolls>();
    scrolls->get_scrollContainer().set_verticalScrollPosition(500);
    int taps = 0;
    // Counts what reaches the map underneath, which must be nothing as long as the scrolls cover
    // it.
    find<UIMapView>()->on(DisplayObject::TOUCH, this, [&] { ++taps; });

    int answers = 0;
    const auto showDialog = [&] {
        get<ShowDialogSignal>().dispatch(
            make<DialogData>("Delphi", "What shall be?", Callable<>(this, [&] { ++answers; })));
        rest();
    };
    for (const char* size : {"1920x1080", "384x576", "500x1000", "640x960"}) {
        SCOPED_TRACE(size);
        showDialog();
        play(std::string("resize ") + size);
        shot(std::string("navigation-window-") + size);
        // Two pixels from the left and bottom edges, for example (2, 1078) at 1920x1080. A click
        // there must neither close the dialog nor, once it is answered, the scrolls.
        const Point corner{2, Window::current().height() - 2};
        click(corner);
        see("What shall be?");
        // The text's place is in stage coordinates and has to be converted, since click expects
        // those of the window.
        click(stage().inWindow(script().player.look().texts("OK").front()->place).center());
        click(corner);
        EXPECT_EQ(find<Scrolls>(), scrolls);
        EXPECT_EQ(scrolls->get_scrollContainer().get_verticalScrollPosition(), 500);
    }
    // One answer for each of the four sizes: a click in the corner must not count as one.
    EXPECT_EQ(answers, 4);
    EXPECT_EQ(taps, 0);

    play("resize 1920x1080");
    back();
    click({2, 540});
    EXPECT_GT(taps, 0);  // without a shade, touches beside the stage arrive, too
}

}  // namespace
}  // namespace korvadia::tried
