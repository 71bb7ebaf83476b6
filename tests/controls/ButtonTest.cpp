/*
 * Plays touches on buttons, toggles and radios and checks what they tell, which state they are in
 * and which skin they show. ButtonTest::add puts a control of 100 by 50 on the stage, links its
 * change event to the diary and runs a frame, so that touches find it laid out. Afterwards the
 * tests use touch, tap or drag and read counters or the diary, whose take also empties it.
 */
#include "controls/ControlsFixture.h"
#include "controls/ScrollContainer.h"
#include "controls/ToggleButton.h"

namespace korvadia {

using testing::ElementsAre;
using testing::IsEmpty;

struct ButtonTest : ControlsFixture {
    template <class T, class... Values>
    T* add(Values&&... values) {
        auto* button = stage.add<T>(std::forward<Values>(values)...);
        button->resize(100, 50);
        button->on(CHANGE, &diary, &Diary::onEvent);
        frame();
        return button;
    }
    Diary diary;
};

TEST_F(ButtonTest, ATapBeginsAndEndsOnIt) {
    struct Listening : Listener {
        void onTriggered() { ++count; }
        int count = 0;
    } above, on;
    auto* button = add<Button>();
    stage.on(TRIGGERED, &above, &Listening::onTriggered);
    button->on(TRIGGERED, &on, &Listening::onTriggered);

    tap(50, 25);
    EXPECT_EQ(on.count, 1);
    EXPECT_EQ(above.count, 0) << "the event does not bubble";

    touch(TouchPhase::began, 50, 25);
    EXPECT_EQ(button->get_state(), ButtonState::down);
    touch(TouchPhase::moved, 300, 300);
    // Leaving the button lifts it at once, though the finger is still down.
    EXPECT_EQ(button->get_state(), ButtonState::up);
    touch(TouchPhase::ended, 300, 300);
    touch(TouchPhase::began, 300, 300);
    touch(TouchPhase::ended, 50, 25);
    // Neither touch counts: one began on the button and ended outside, the other began outside and
    // ended on it.
    EXPECT_EQ(on.count, 1);

    button->set_isEnabled(false);
    tap(50, 25);
    EXPECT_EQ(on.count, 1);
    EXPECT_EQ(button->get_state(), ButtonState::disabled);

    button->set_isEnabled(true);
    // A button with an alpha of 0 cannot be seen but still takes taps.
    button->set_alpha(0);
    tap(50, 25);
    EXPECT_EQ(on.count, 2);
}

TEST_F(ButtonTest, ALongPressIsNoTap) {
    auto* button = add<Button>();
    button->set_isLongPressEnabled(true);
    button->on(Button::LONG_PRESS, &diary, &Diary::onEvent);
    button->on(TRIGGERED, &diary, &Diary::onButton);
    touch(TouchPhase::began, 50, 25);
    frame(0.6);
    EXPECT_THAT(diary.take(), ElementsAre("longPress"));
    touch(TouchPhase::ended, 50, 25);
    // The long press has used up this touch, so letting go does not trigger as well.
    EXPECT_THAT(diary.take(), IsEmpty());
    touch(TouchPhase::began, 50, 25);
    // Leaving the button calls off the long press, but a touch that comes back before it ends is
    // still a tap.
    touch(TouchPhase::moved, 300, 300);
    frame(0.6);
    touch(TouchPhase::ended, 50, 25);
    EXPECT_THAT(diary.take(), ElementsAre("triggered"));
}

TEST_F(ButtonTest, TheLookFollowsTheState) {
    auto* button = add<Button>();
    // The references allow the skins to be compared by identity and keep them readable after the
    // button lets go of them.
    const Ref<DisplayObject> up = make<Quad>(10, 10, 1), down = make<Quad>(10, 10, 2), selected = make<Quad>(10, 10, 3);
    button->set_skin(up);
    button->set_skin(ButtonState::down, down);
    button->set_skin(ButtonState::selected, selected);
    frame();
    EXPECT_EQ(button->childAt(0), up);
    // The skin is 10 wide and is stretched to the button's 100.
    EXPECT_EQ(up->get_width(), 100);
    touch(TouchPhase::began, 50, 25);
    frame();
    EXPECT_EQ(button->childAt(0), down);
    touch(TouchPhase::ended, 50, 25);
    button->set_isSelected(true);
    button->set_isEnabled(false);
    frame();
    // No skin was set for the disabled state, and the selected one is shown although the button is
    // disabled too.
    EXPECT_EQ(button->childAt(0), selected);

    button->set_width(NOT_SET);
    button->set_height(NOT_SET);
    button->set_padding({5, 20});
    frame();
    // Without a set width the button takes its side paddings, 20 + 20; the skin of 10 does not
    // widen it.
    EXPECT_EQ(button->get_width(), 40);
    button->set_skin(ButtonState::selected, nullptr);
    // The button disposes a skin that is replaced, even while someone else still holds a
    // reference.
    EXPECT_TRUE(selected->isDisposed());
}

TEST_F(ButtonTest, AToggleTurnsOverBeforeItTellsTheTap) {
    // Makes the method callable from the test.
    struct Toggle : ToggleButton {
        using ToggleButton::selectSilently;
    };
    auto* toggle = add<Toggle>();
    struct Reader : Listener {
        // Reads the selection inside the event, because afterwards the order of turning and
        // telling could no longer be seen.
        explicit Reader(ToggleButton& button) : button(button) { button.on(TRIGGERED, this, &Reader::read); }
        void read() { seen = button.get_isSelected(); }
        ToggleButton& button;
        bool seen = false;
    } reader(*toggle);
    tap(50, 25);
    EXPECT_TRUE(reader.seen);
    toggle->set_isSelected(true);
    toggle->set_isSelected(false);
    toggle->selectSilently(true);
    // The tap selects and tells; setting true again changes nothing; setting false tells; the
    // silent selection does not. That makes two lines.
    EXPECT_EQ(diary.lines.size(), 2u) << "two changes";
}

TEST_F(ButtonTest, OneOfAGroupIsAlwaysSelected) {
    auto group = make<ToggleGroup>();
    std::vector<Radio*> radios;
    for (int i = 0; i < 3; ++i) {
        radios.push_back(add<Radio>(group));
        // The radios stand at 0, 60 and 120 and are 50 high, so the taps at 130 below hit the
        // third.
        radios.back()->place(0, i * 60);
    }
    frame();
    // The group selects its first radio without being asked.
    EXPECT_EQ(group->get_selectedIndex(), 0);
    diary.take();
    group->on(CHANGE, &diary, &Diary::onEvent);
    tap(50, 130);
    EXPECT_EQ(group->get_selectedIndex(), 2);
    EXPECT_FALSE(radios[0]->get_isSelected());
    // One line each from the radio that loses the selection, the one that gains it and the group.
    EXPECT_THAT(diary.take(), ElementsAre("change", "change", "change"));
    tap(50, 130);
    EXPECT_THAT(diary.take(), IsEmpty());
    radios[2]->set_isSelected(false);
    // The selected radio cannot be cleared directly; that would leave the group without a choice.
    EXPECT_EQ(group->get_selectedIndex(), 2);
    radios[2]->removeFromParent(true);
}

TEST_F(ButtonTest, ATouchThatScrollsOrStopsAThrowIsNoTap) {
    struct Counter : Listener {
        void count() { ++taps; }
        int taps = 0;
    } counter;
    auto* scroller = stage.add<ScrollContainer>(column());
    scroller->resize(200, 200);
    for (int i = 0; i < 50; ++i) {
        auto* button = scroller->add<Button>();
        button->resize(200, 100);
        button->on(TRIGGERED, &counter, &Counter::count);
    }
    frame();
    tap(100, 50);
    EXPECT_EQ(counter.taps, 1);

    // The finger moves up by 40 but stays within the second button, which covers 100 to 200, so
    // only the scrolling can rule out a tap.
    drag({100, 150}, {100, 110});
    release(100, 110);
    EXPECT_EQ(counter.taps, 1) << "the touch began and ended on the same button, but scrolled";
    ASSERT_TRUE(scroller->isScrolling());
    // A single short frame leaves the throw running, so the next tap meets a moving list.
    frame(0.016);
    tap(100, 50);
    EXPECT_EQ(counter.taps, 1) << "the touch stopped the throw";
    // After a second of rest a tap counts again. All buttons share one counter, so it does not
    // matter which one lies there now.
    frame(1);
    tap(100, 50);
    EXPECT_EQ(counter.taps, 2);
}

}  // namespace korvadia
