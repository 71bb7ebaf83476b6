/*
 * Checks how a navigator makes, shows, sizes and leaves its screens. Screens are registered under
 * an id, and showScreen puts one in place of the last, either at once or through a transition that
 * reports its own end. Diary notes the navigator's events, and Mover holds transitions open until
 * the test ends them. The tests also cover who disposes a screen and when it may take touches.
 */
#include "controls/ControlsFixture.h"
#include "controls/ScreenNavigator.h"

namespace korvadia {

using testing::ElementsAre;
using testing::IsEmpty;

struct TitledScreen : Screen {
    void set_title(std::string title) { _title = std::move(title); }
    void set_page(int page) { _page = page; }
    void setProperty(std::string_view name, const Value& value) override {
        value.to("title", name, this, &TitledScreen::set_title);
        value.to("page", name, this, &TitledScreen::set_page);
    }
    // Notes what is known at this moment: id, title and width have to be set before a screen is
    // initialized.
    void initialize() override { seen = get_screenID() + " " + _title + " " + std::to_string(int(get_width())); }
    std::string _title, seen;
    int _page = 0;
};

struct NavigatorTest : ControlsFixture {
    ScreenNavigator* addNavigator() {
        auto* navigator = stage.add<ScreenNavigator>();
        navigator->addScreen<TitledScreen>("one");
        navigator->addScreen<TitledScreen>("two");
        for (const auto id : {ScreenNavigator::TRANSITION_START, CHANGE, ScreenNavigator::TRANSITION_COMPLETE,
                              ScreenNavigator::CLEARED})
            navigator->on(id, &diary, &Diary::onEvent);
        return navigator;
    }
    // A transition that does not end by itself. It keeps each callback in order, so a test can end
    // transitions late or after they were replaced. The test has to set diary before the first one
    // starts.
    struct Mover : Listener {
        void onTransition(DisplayObject* from, DisplayObject* to, Callable<> done) {
            diary->write(std::string(from ? "from " : "") + (to ? "to" : ""));
            finish.push_back(done);
        }
        Diary* diary;
        std::vector<Callable<>> finish;
    } mover;
    Diary diary;
};

TEST_F(NavigatorTest, ShowsAScreenWithItsSizeIdAndProperties) {
    const auto navigator = make<ScreenNavigator>();
    navigator->addScreen<TitledScreen>("one");
    // Properties are stored for the id and reach the screen when it is made. A name that the
    // screen does not know changes nothing.
    navigator->setScreenProperty("one", "title", "Hello");
    navigator->setScreenProperty("one", "page", 3.0);
    navigator->setScreenProperty("one", "unknown", "ignored");
    auto* screen = static_cast<TitledScreen*>(navigator->showScreen("one"));
    EXPECT_FALSE(screen->isInitialized()) << "before the navigator is in the tree";
    stage.addChild(navigator);
    EXPECT_EQ(screen->seen, "one Hello 600");
    EXPECT_EQ(screen->_page, 3);

    navigator->set_width(300);
    frame();
    EXPECT_EQ(screen->get_width(), 300);
    // The width of 300 was set by hand and is kept, but the height still follows the stage.
    stage.setSize(500, 400, {0, 0, 600, 600});
    frame();
    EXPECT_EQ(screen->get_height(), 400);
}

TEST_F(NavigatorTest, MakesScreensAnewAndKeepsInstances) {
    auto* navigator = addNavigator();
    auto kept = make<Container>();
    navigator->addScreen("kept", Ref<DisplayObject>(kept));
    // The reference keeps the screen's memory in use after its disposal, so the comparison with
    // the next screen is between two different addresses.
    const Ref<DisplayObject> first = navigator->showScreen("one");
    EXPECT_THAT(diary.take(), ElementsAre("transitionStart", "change", "transitionComplete"));
    EXPECT_EQ(navigator->showScreen("one"), first.get());
    EXPECT_THAT(diary.take(), IsEmpty());

    EXPECT_EQ(navigator->showScreen("kept"), kept.get());
    // A screen made from its class is disposed when it is left. A given instance is kept for the
    // next time and goes with the navigator.
    EXPECT_TRUE(first->isDisposed());
    EXPECT_NE(navigator->showScreen("one"), first.get());
    EXPECT_FALSE(kept->isDisposed());
    diary.take();
    navigator->clearScreen();
    EXPECT_THAT(diary.take(), ElementsAre("transitionStart", "clear"));
    EXPECT_EQ(navigator->get_activeScreen(), nullptr);
    EXPECT_THROW(navigator->showScreen("nowhere"), std::invalid_argument);
    navigator->dispose();
    EXPECT_TRUE(kept->isDisposed());
}

TEST_F(NavigatorTest, ATransitionIsCompleteWhenItSaysSo) {
    auto* navigator = addNavigator();
    mover.diary = &diary;
    navigator->set_transition({&mover, &Mover::onTransition});
    navigator->showScreen("one");
    EXPECT_THAT(diary.take(), ElementsAre("transitionStart", "to"));
    mover.finish.at(0)();
    EXPECT_THAT(diary.take(), ElementsAre("change", "transitionComplete"));

    const Ref<DisplayObject> one = navigator->get_activeScreen();
    // Until the second callback is called, the old screen stays in the tree beside the new one.
    const Ref<DisplayObject> two = navigator->showScreen("two");
    EXPECT_EQ(one->get_parent(), navigator);
    const Ref<DisplayObject> again = navigator->showScreen("one");
    EXPECT_FALSE(one->get_parent()) << "its transition never ends";
    diary.take();
    // Belongs to the transition from one to two, which the third one has replaced. Its late end
    // must neither tell events nor remove the screen that is still leaving.
    mover.finish.at(1)();
    EXPECT_THAT(diary.take(), IsEmpty());
    EXPECT_TRUE(two->get_parent());
    mover.finish.at(2)();
    EXPECT_THAT(diary.take(), ElementsAre("change", "transitionComplete"));
    EXPECT_TRUE(two->isDisposed());
    EXPECT_EQ(navigator->get_activeScreen(), again.get());
}

TEST_F(NavigatorTest, WhatMovesAndWhatHasJustComeUnderTheFingerTakesNoTouch) {
    stage.add<Quad>(600, 600);  // another page below
    auto* navigator = addNavigator();
    mover.diary = &diary;
    const auto show = [&](const char* id) {
        auto* const screen = static_cast<Screen*>(navigator->showScreen(id));
        if (screen->numChildren() == 0) screen->add<Quad>(600, 600);
        return screen->childAt(0);
    };
    const Point finger{50, 50}, elsewhere{500, 500};
    show("one");
    frame(1);
    tap(finger.x, finger.y);
    // There is no transition yet, so the new screen is up at once, right under the finger of the
    // last tap. For a moment a touch at that place goes to the stage itself, not even to the page
    // below, while other places work.
    const DisplayObject* const two = show("two");
    EXPECT_EQ(stage.hitTest(finger), &stage) << "a second tap is meant for the last page";
    EXPECT_EQ(stage.hitTest(elsewhere), two);
    frame(0.6);
    EXPECT_EQ(stage.hitTest(finger), two);

    navigator->set_transition({&mover, &Mover::onTransition});
    const DisplayObject* const one = show("one");
    // Two seconds are longer than the pause after a tap, so it is the open transition that holds
    // touches off until its callback is called.
    frame(2);
    EXPECT_EQ(stage.hitTest(elsewhere), &stage);
    mover.finish.back()();
    EXPECT_EQ(stage.hitTest(elsewhere), one);
}

TEST_F(NavigatorTest, TakesItsScreensSizeWhenTold) {
    struct Tall : Screen {
        Tall() : Screen(column()) { add<Quad>(80, 700); }
    };
    auto* navigator = addNavigator();
    navigator->addScreen<Tall>("tall");
    // The navigator then takes the 80 x 700 of its screen and not the 600 of the stage. A limit on
    // its height is passed on to the screen.
    navigator->set_sizesToContent(true);
    auto* screen = navigator->showScreen("tall");
    frame();
    EXPECT_EQ(navigator->get_width(), 80);
    EXPECT_EQ(navigator->get_height(), 700);
    navigator->set_maxHeight(500);
    frame();
    EXPECT_EQ(screen->get_height(), 500);
    EXPECT_EQ(navigator->get_height(), 500);
}

}  // namespace korvadia
