/*
 * Types, pastes, touches and moves the focus through text fields, then checks the text, the
 * selection, the events and what is visible. Keys, typed and composed text and the clipboard go
 * through the fixture's window to the field that has the focus, so a test first gives a field the
 * focus by a tap, a call or Tab. One group of tests puts a long field into a scrolling form, where
 * both compete for the same finger and wheel. Scrolling and shown text are checked after a frame,
 * the text itself mostly at once.
 */
#include "controls/Button.h"
#include "controls/ControlsFixture.h"
#include "controls/ScrollContainer.h"
#include "controls/TextInput.h"
#include "stage/Image.h"
#include "stage/Text.h"
#include "support/TestFonts.h"

namespace korvadia {

using testing::ElementsAre;

struct TextInputTest : ControlsFixture {
    // The fonts are added before a field with this format is laid out. The format is filled in
    // first and then kept as const, since the fields of a test share it.
    TextInputTest() {
        addTestFonts();
        auto format = make<TextFormat>();
        format->font = "Calibri";
        format->size = 20;
        plain = format;
    }
    TextInput* addField(double y, bool isMultiline = false) {
        auto* field = stage.add<TextInput>("", isMultiline);
        field->set_textFormat(plain);
        field->resize(200, isMultiline ? 90 : 30);
        field->place(0, y);
        // A field needs its layout before a tap can find it or its inner parts can be examined.
        frame();
        return field;
    }
    // The part of a field that clips its text, and the text itself.
    static Container* windowOf(TextInput* field) { return static_cast<Container*>(field->childAt(0)); }
    // Both casts are unchecked and rely on the order in which the field adds its children; a
    // change of that order must be followed here.
    static Text* textOf(TextInput* field) { return static_cast<Text*>(windowOf(field)->childAt(1)); }
    Ref<const TextFormat> plain;
    Diary diary;
};

TEST_F(TextInputTest, WritesEditsAndCopies) {
    auto* field = addField(0);
    tap(100, 15);
    ASSERT_TRUE(field->hasFocus());
    EXPECT_TRUE(window.isEntering);
    window.type("Ελλάς");
    window.type(" 🏛!");
    window.press(Key::Left);
    // The caret stands before the "!", and one Backspace removes the whole picture sign, though it
    // takes four bytes in UTF-8.
    window.press(Key::Backspace);
    EXPECT_EQ(field->get_text(), "Ελλάς !");
    window.press(Key::Left, {.control = true});
    // The selection ends at the word and leaves the space behind it, so the cut leaves " !".
    window.press(Key::Right, {.shift = true, .control = true});
    window.press('X', {.control = true});
    EXPECT_EQ(window.copied, "Ελλάς");
    window.press(Key::End);
    window.copied = "a\r\nb";
    window.press('V', {.control = true});
    // A field of one line turns the pasted line break, here two characters, into a single space.
    EXPECT_EQ(field->get_text(), " !a b");
    window.press('A', {.control = true});
    window.type("x");
    EXPECT_EQ(field->get_text(), "x");

    auto* lines = addField(100, true);
    lines->assignFocus();
    // The same clipboard in a field of several lines keeps its break, as a plain "\n".
    window.press('V', {.control = true});
    window.press(Key::Return);
    window.type("c");
    // The caret goes from behind "c" to behind "b", so the "d" lands in the middle line.
    window.press(Key::Up);
    window.type("d");
    EXPECT_EQ(lines->get_text(), "a\nbd\nc");
    frame();
}

// A form with a field of twenty lines, which is higher than the stage.
struct LongText : TextInputTest {
    // The members below are already set when this body runs. Twenty lines "a line" to "t line"
    // have 20 * 6 characters and 19 breaks, so the text ends at index 139. The form shows 300 of
    // its 500 pixels and can therefore scroll as well.
    LongText() {
        std::string text;
        for (char line = 'a'; line < 'u'; ++line) text += std::string(text.empty() ? "" : "\n") + line + " line";
        field->set_text(text);
        field->set_textFormat(plain);
        field->resize(200, 100);
        form->resize(200, 300);
        form->add<Quad>(200, 400);
        frame();
    }
    void swipe(double from, double to, int finger = 1) {
        touch(TouchPhase::began, 50, from, finger);
        for (int i = 1; i <= 5; ++i) {
            frame(0.016);
            touch(TouchPhase::moved, 50, from + (to - from) * i / 5, finger);
        }
        // The finger rests before it lifts, so the swipe moves by its own distance without a
        // throw. The second after it lets any movement settle.
        frame(0.2);
        touch(TouchPhase::ended, 50, to, finger);
        frame(1);
    }
    std::string selected() {
        // The active end may lie before the anchor when the selection was drawn backwards. The
        // text here is ASCII, so the indices serve as byte offsets too.
        const int begin = std::min(field->get_selectionAnchor(), field->get_selectionActive());
        return field->get_text().substr(begin,
                                        std::max(field->get_selectionAnchor(), field->get_selectionActive()) - begin);
    }
    // Declared before the field, which is added to it while the members are initialized in this
    // order.
    ScrollContainer* form = stage.add<ScrollContainer>(column());
    TextInput* field = form->add<TextInput>("", true);
};

TEST_F(LongText, AFingerScrollsItAndThenTheForm) {
    field->assignFocus();
    field->selectRange(0, 0);
    frame();
    swipe(90, 30);
    EXPECT_EQ(selected(), "");
    EXPECT_EQ(form->get_verticalScrollPosition(), 0);
    tap(5, 5);
    // The first line covers indices 0 to 6, so a higher one at the top edge proves that the text
    // has scrolled.
    EXPECT_GT(field->get_selectionActive(), 6) << "the first line is out of sight";
    // The form may move only once the field has reached its end. How many swipes that takes
    // depends on the font, hence the loop with its limit.
    for (int i = 0; i < 12 && form->get_verticalScrollPosition() == 0; ++i) swipe(90, 30);
    EXPECT_GT(form->get_verticalScrollPosition(), 0);
    EXPECT_TRUE(field->hasFocus());
}

TEST_F(LongText, TheWheelTurnsItAndThenTheForm) {
    const auto turn = [&](float notches) {
        window.wheel.dispatch({50, 50, 0, -notches});
        frame(1);
    };
    field->assignFocus();
    field->selectRange(0, 0);
    frame();
    turn(2);
    // The field scrolls by moving its clip over the text, so a clip below 0 means that lines have
    // gone out at the top.
    EXPECT_GT(windowOf(field)->get_clip()->y, 0);
    EXPECT_EQ(form->get_verticalScrollPosition(), 0);
    // The large turn brings the field to its end, and what follows goes on to the form.
    for (const int notches : {20, 1}) turn(notches);
    EXPECT_GT(form->get_verticalScrollPosition(), 0);
}

TEST_F(LongText, TheMouseAndALongPressSelect) {
    constexpr int MOUSE = 0;
    field->assignFocus();
    field->selectRange(0, 0);
    frame();
    // The same movement that scrolls with a finger selects with the mouse.
    swipe(5, 55, MOUSE);
    EXPECT_NE(selected(), "");
    tap(5, 5);
    EXPECT_EQ(selected(), "");
    touch(TouchPhase::began, 30, 5);
    // Held still for 0.6 seconds, the press selects the word under it; the finger then extends the
    // selection instead of scrolling the field or the form.
    frame(0.6);
    EXPECT_EQ(selected(), "line");
    touch(TouchPhase::moved, 30, 55);
    touch(TouchPhase::ended, 30, 55);
    EXPECT_GT(selected().size(), 6u);
    EXPECT_EQ(form->get_verticalScrollPosition(), 0);
}

TEST_F(LongText, ATapPutsTheCaretWhereTheFingerWas) {
    tap(2, 5);
    EXPECT_EQ(field->get_selectionActive(), 0);
    auto* const line = addField(500);
    line->set_text("A line that is much longer than the field in which it stands");
    frame();
    // The tap also brings the focus. The caret must go to the character seen under the finger, so
    // the long line may not shift before the place is worked out.
    tap(2, 515);
    EXPECT_EQ(line->get_selectionActive(), 0);
}

TEST_F(LongText, NoLineIsHalfSeen) {
    field->assignFocus();
    frame();
    const double line = textOf(field)->get_textHeight() / 20;
    // The beginning, a place in the ninth line and the very end of the text, which bring the field
    // to different scroll positions.
    for (const int caret : {0, 60, 139}) {
        field->selectRange(caret, caret);
        frame();
        const Rect seen = *windowOf(field)->get_clip();
        // std::remainder measures to the nearest multiple on either side: with lines of 24, 47.7
        // gives -0.3, where fmod would give 23.7 and fail.
        EXPECT_NEAR(std::remainder(seen.y - textOf(field)->get_y(), line), 0, 0.6) << caret;
        EXPECT_NEAR(std::remainder(seen.height, line), 0, 0.6) << caret;
    }
}

TEST_F(TextInputTest, KeepsToItsLimits) {
    auto* field = addField(0);
    field->assignFocus();
    struct Case {
        const char *ranges, *typed, *text;
        int maxChars;
    };
    // A limit of 0 characters means no limit. A "-" between two characters makes a range, but at
    // the beginning it stands for itself.
    for (const Case& test : {Case{"0-9", "a1-2 3", "123", 0}, Case{"A-Za-z0-9", "é_Zeus-7", "Zeus7", 0},
                             Case{"", "Odysseus", "Odys", 4}, Case{"-+", "1-2+3", "-+", 0}}) {
        field->set_text("");
        field->set_restrict(test.ranges);
        field->set_maxChars(test.maxChars);
        window.type(test.typed);
        EXPECT_EQ(field->get_text(), test.text) << test.ranges;
    }
}

TEST_F(TextInputTest, OnlyWhatFitsReplacesTheSelection) {
    auto* field = addField(0);
    field->set_restrict("0-9");
    field->set_text("3000");
    field->assignFocus();
    window.press('A', {.control = true});
    // Neither text leaves a character that the field accepts, so the paste must not delete the
    // selected number.
    for (const char* copied : {"wood", ""}) {
        window.copied = copied;
        window.press('V', {.control = true});
        EXPECT_EQ(field->get_text(), "3000") << copied;
    }
    window.text.dispatch({"", true, 0, 0});
    EXPECT_EQ(field->get_text(), "3000") << "nothing is being composed";
    // The flag marks text that is still being composed. It shows in place of the selection, and
    // the typed "7" then makes it final.
    window.text.dispatch({"7", true, 1, 0});
    frame();
    EXPECT_EQ(textOf(field)->get_text(), "7") << "the composed text replaces the selection at once";
    window.type("7");
    EXPECT_EQ(field->get_text(), "7");
}

TEST_F(TextInputTest, AComposedTextIsShownBeforeItCounts) {
    auto* field = addField(0);
    field->set_displayAsPassword(true);
    field->set_text("ab");
    field->assignFocus();
    window.press(Key::Left);
    window.text.dispatch({"にほ", true, 2, 0});
    frame();
    EXPECT_EQ(field->get_text(), "ab");
    // Two characters of the field and two being composed are masked alike, while get_text() still
    // gives "ab".
    EXPECT_EQ(textOf(field)->get_text(), "••••");
    window.press(Key::Backspace);
    EXPECT_EQ(field->get_text(), "ab") << "the keys belong to the composition";
    window.type("日本");
    frame();
    // The caret was between "a" and "b", and the final text takes the place of the composed one.
    EXPECT_EQ(field->get_text(), "a日本b");
    window.press('A', {.control = true});
    window.press('C', {.control = true});
    EXPECT_EQ(window.copied, "") << "a masked text is not given away";
    field->set_text("two words");
    window.press(Key::Left, {.control = true});
    // In an open text the caret would stop at 4, before "words".
    EXPECT_EQ(field->get_selectionActive(), 0) << "a masked text does not tell where its words begin";
}

TEST_F(TextInputTest, FocusMovesByTabAndTap) {
    auto* first = addField(0);
    auto* second = addField(50);
    auto* off = addField(100);
    off->set_isEnabled(false);
    auto* letter = addField(260, true);
    for (auto* field : {second, letter}) field->set_text("Dear Helen");
    auto* button = stage.add<Button>();
    button->resize(100, 50);
    button->place(0, 200);
    frame();
    first->assignFocus();
    window.press(Key::Tab);
    // Tab selects the whole text of a field of one line, but puts the caret at the end of a field
    // of several lines, here index 10. The disabled field is passed over, and after the last field
    // comes the first.
    EXPECT_TRUE(second->hasFocus());
    EXPECT_EQ(second->get_selectionAnchor(), 0) << "typing replaces the selected text";
    window.press(Key::Tab);
    EXPECT_TRUE(letter->hasFocus());
    EXPECT_EQ(letter->get_selectionAnchor(), 10) << "typing does not replace a long text";
    window.press(Key::Tab);
    EXPECT_TRUE(first->hasFocus());
    // Backwards from the first field the way leads to the last and then to the second.
    window.press(Key::Tab, {.shift = true});
    window.press(Key::Tab, {.shift = true});
    EXPECT_TRUE(second->hasFocus());

    second->on(FOCUS_OUT, &diary, &Diary::onEvent);
    button->on(TRIGGERED, &diary, &Diary::onButton);
    tap(50, 225);
    // The field loses the focus before the button triggers, so a handler of the button finds the
    // editing finished.
    EXPECT_THAT(diary.take(), ElementsAre("focusOut", "triggered"));
    EXPECT_FALSE(window.isEntering);

    first->assignFocus();
    // The first press is used up by leaving the field. With no field focused, the second keeps its
    // default action.
    EXPECT_TRUE(window.press(Key::Back).isDefaultPrevented) << "the key leaves the field, not the screen";
    EXPECT_EQ(TextInput::get_focused(), nullptr);
    EXPECT_FALSE(window.press(Key::Back).isDefaultPrevented);
    first->assignFocus();
    first->removeFromParent(true);
    EXPECT_EQ(TextInput::get_focused(), nullptr);
}

TEST_F(TextInputTest, TabKeepsToTheFieldsInFrontOfAShade) {
    auto* below = addField(0);
    below->assignFocus();
    // A child as large as the stage covers the field behind it, so Tab must no longer reach that
    // one.
    stage.add<Container>()->add<Quad>(stage.get_stageWidth(), stage.get_stageHeight());
    window.press(Key::Tab);
    auto* first = addField(50);
    auto* second = addField(100);
    // It lies right over the second field but covers little of the stage, so both fields must stay
    // in the round.
    stage.add<Quad>(200, 30)->set_y(100);  // something like a toast, which must not count as a shade
    for (auto* next : {first, second, first}) {
        window.press(Key::Tab);
        EXPECT_TRUE(next->hasFocus());
    }
}

TEST_F(TextInputTest, TabScrollsToTheField) {
    auto* scroller = stage.add<ScrollContainer>();
    scroller->resize(200, 100);
    TextInput* fields[2];
    // The reference is needed so that the new fields are stored in the array.
    for (auto*& field : fields) {
        field = scroller->add<TextInput>();
        field->resize(200, 30);
    }
    fields[1]->set_y(300);
    frame();
    fields[0]->assignFocus();
    window.press(Key::Tab);
    frame();
    // The field reaches from 300 to 330, so the scroller goes to 230, just far enough to show it
    // whole at the lower edge.
    EXPECT_EQ(fields[1]->boundsIn(scroller).bottom(), 100);
    window.press(Key::Tab);
    frame();
    // Going back, it is the upper edge that the field meets.
    EXPECT_EQ(fields[0]->boundsIn(scroller).y, 0);
}

TEST_F(TextInputTest, TellsEachChangeAndTheReturnKey) {
    auto* field = stage.add<TextInput>();
    // The listeners are added before the first frame, because that is when the field tells that it
    // is ready.
    for (const auto id : {CHANGE, TextInput::TEXT_EDITED, TextInput::ENTER, TextInput::READY})
        field->on(id, &diary, &Diary::onEvent);
    EXPECT_THAT(diary.take(), ElementsAre());
    frame();
    EXPECT_THAT(diary.take(), ElementsAre("ready"));
    field->set_text("x ");
    field->set_text("x ");
    // Setting the same text again tells nothing, and a text set from code counts as a change but
    // not as an edit.
    EXPECT_THAT(diary.take(), ElementsAre("change"));
    field->assignFocus();
    window.type("y");
    window.press(Key::Return);
    // Typing tells the edit before the change. Return tells "enter" and adds no break to a field
    // of one line.
    EXPECT_THAT(diary.take(), ElementsAre("textEdited", "change", "enter"));
    EXPECT_EQ(field->get_text(), "x y");
}

}  // namespace korvadia
