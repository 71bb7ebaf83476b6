/*
 * Supplies small screens and the fixture that the navigation tests share. NavigationTest puts a
 * wiring function into the settings, which ties each path or id to its screen, so the tests reach
 * these through the same NavigationSignal as the game's own pages. A test then asks for a place
 * with ask() or go() and checks the outcome with isAt().
 */
#pragma once

#include "controls/ScrollContainer.h"
#include "messages/ViewStates.h"
#include "shell/navigation/ViewstateManager.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/SetTitleEvent.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/popups/PopUpScreen.h"

// A screen of each kind, with ids that don't exist in the game.
namespace korvadia::tried {

inline constexpr auto ORACLE = ViewStates::OVERLAY_FRAME / "Oracle", SCROLLS = ViewStates::OVERLAY_FRAME / "Scrolls",
                      TABS = ViewStates::OVERLAY_FRAME / "Tabs", OMEN = ViewStates::POPUP_SCREEN / "Omen";
inline constexpr std::string_view STOA = "stoa", HERALD = "herald", BEGGAR = "beggar";

struct Oracle : BaseOverlayFrameScreen {
    Oracle() { set_title("Oracle of Delphi"); }
};

struct OracleMediator : Mediator {
    void onRegister() override {
        // The frame is reached through its signals; the screen itself holds no reference to it.
        frame->dispatch(OverlayFrameSignalMap::SET_TOP_OFFSET, 300);
        frame->dispatch(OverlayFrameSignalMap::ENABLE_HEADER_INTERACTION);
    }
    Inject<OverlayFrameSignalMap> frame;
};

struct Scrolls : ScrollableOverlayFrameScreen {
    Scrolls() {
        set_title("Library");
        _scrollContainer->set_layout(column({.gap = scaled(20), .padding = scaled(40)}));
        // Sixty rows make the content much taller than the page, so there is something to scroll.
        for (int number = 1; number <= 60; ++number) _scrollContainer->add<Label>("Scroll " + std::to_string(number));
    }
};

struct Tabs : TabScreen {
    static constexpr bool IS_KEPT_WITH_FRAME = true;
    Tabs() {
        // No screen is wired for "empty", while "scrolls" gets one below TABS.
        addTab(make<TabData>("empty", "Nothing", "tab_icon_spells"));
        addTab(make<TabData>("scrolls", "Books", "tab_icon_reports"));
        allowTownChange();
    }
};

struct Omen : BaseOverlayFrameScreen {
    Omen() { set_minHeight(scaled(200)); }
    // Sets its title by a bubbling event, where Oracle calls set_title; both ways are tried.
    void initialize() override { bubble(SetTitleEvent::SET_TITLE, "An omen"); }
};

// The letter makes each hall a type of its own, with a text by which a test can tell them apart.
template <char letter>
struct Hall : BaseScreen {
    void initializeComponents() override {
        _contentContainer->add<Label>(std::string("Hall ") + letter, "WHITE_TEXT")->place(scaled(40), scaled(60));
    }
};

struct Stoa : BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = "Stoa";
        addTabbarScreen("a", "East");
        addTabbarScreen("b", "West");
        // Has no row in the wiring, unlike "a" and "b".
        addTabbarScreen("unbuilt", "North");
    }
};

// With true the screen waits beneath a later pop-up screen and returns when that closes; with
// false the later one replaces it.
template <bool stays>
struct Herald : PopUpScreen {
    Herald() { _shouldRemainOnStack = stays; }
};

class NavigationTest : public GameTest {
protected:
    NavigationTest() {
        // Set in the constructor, so that it is in place before a test enters a world.
        settings.wire = [](Wiring& wiring) {
            wiring.screen<Oracle, OracleMediator>(ORACLE);
            wiring.screen<Scrolls>(SCROLLS);
            wiring.screen<Tabs, TabScreenMediator>(TABS);
            wiring.screen<Scrolls>(TABS / "scrolls");
            wiring.screen<Omen>(OMEN);
            wiring.holder<Stoa>(STOA);
            wiring.holderScreen<Hall<'A'>>(STOA, "a");
            wiring.holderScreen<Hall<'B'>>(STOA, "b");
            wiring.popUp<Herald<false>>(HERALD);
            wiring.popUp<Herald<true>>(BEGGAR);
        };
    }

    // Returns with the change still under way, for tests that look into the middle of it; go()
    // waits until it has settled.
    template <class... Where>
    void ask(Where... where) {
        game().inTurn([&] { get<NavigationSignal>().to(where...); });
    }
    template <class... Where>
    void go(Where... where) {
        ask(where...);
        rest();
    }
    // Also true for a place below the path, as leadsTo() compares the way and not just its end.
    bool isAt(const NavigationPath& path) { return get<ViewstateManager>().get_currentView()->leadsTo(path); }
};

}  // namespace korvadia::tried
