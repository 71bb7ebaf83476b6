/*
 * Edits text by typing, keys, touches and the wheel, and shows it in a clipped window that scrolls
 * to the caret. focusedField names the one field with the focus; assignFocus connects it to the
 * window's text and keys, and clearFocus undoes that. _caret and _anchor are indexes into _text,
 * and the selection lies between them. Typing, pasting and deleting end in edited(), which only
 * marks the field invalid; draw() lays it out later. Text still being composed stays in _composed,
 * outside _text, until it is final or the focus goes.
 */
#include "controls/TextInput.h"

#include <algorithm>
#include <cmath>

#include "controls/Density.h"
#include "controls/FieldOrder.h"
#include "controls/ScrollContainer.h"
#include "core/Loop.h"
#include "core/Text.h"
#include "device/Window.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "stage/Text.h"
#include "stage/TextLayout.h"
#include "stage/Touch.h"
#include "stage/TouchInput.h"

namespace korvadia {

namespace {

constexpr double BLINK_TIME = 530;  // ms
constexpr int MOUSE = 0;            // the id of its touches
constexpr int LINES_A_NOTCH = 2;    // of the wheel
constexpr int FIRST = 100;          // priority: while a field has the keyboard, it hears each key first

TextInput* focusedField = nullptr;

// An empty character counts as a space, so it ends a word.
bool isWordPart(std::string_view character) {
    const auto first = character.empty() ? ' ' : character.front();
    return first < 0 || std::isalnum(static_cast<unsigned char>(first)) || first == '_';
}

// Ranges like "A-Z0-9"; a dash at an end means itself.
bool isInRanges(std::string_view character, std::string_view ranges) {
    if (ranges.empty()) return true;
    // A character of several bytes must be listed itself; ranges compare single bytes only.
    if (character.size() > 1) return ranges.find(character) != ranges.npos;
    for (std::size_t i = 0; i < ranges.size(); ++i) {
        // In "A-Z_" the first three characters form a range and "_" stands alone. In "a-" nothing
        // follows the dash, so both are taken singly.
        const bool isRange = i + 2 < ranges.size() && ranges[i + 1] == '-';
        if (character[0] >= ranges[i] && character[0] <= ranges[isRange ? i + 2 : i]) return true;
        if (isRange) i += 2;
    }
    return false;
}

// Rounds to the nearest line, not down: with lines of 20, a length of 50 becomes 60 and 49 becomes
// 40.
double wholeLines(double length, double line) { return std::round(length / line) * line; }

std::string withoutOuterBreaks(std::string text) {
    // With nothing but breaks the search gives npos, and npos + 1 is 0, so the whole text is
    // erased.
    text.erase(text.find_last_not_of("\r\n") + 1);
    return text.erase(0, text.find_first_not_of("\r\n"));
}

}  // namespace

TextInput::TextInput(std::string styleName, bool isMultiline)
    : Control(std::move(styleName)), _isMultiline(isMultiline) {
    // The order of adding is the order of drawing: selection below, then text, then caret. All
    // three lie in _window, so they scroll and are clipped together.
    _window = add<Container>();
    _selection = _window->add<Container>();
    _field = _window->add<Text>();
    _caretLine = _window->add<Quad>(2, 20);
    _caretLine->set_visible(false);
    set_isQuickHitArea(true);
}

TextInput::~TextInput() {
    // Otherwise the next assignFocus would call clearFocus on a field that is gone.
    if (focusedField == this) focusedField = nullptr;
}

void TextInput::initialize() {
    on(TOUCH, this, &TextInput::onTouch);
    on(WHEEL, this, &TextInput::onWheel);
    // Posted instead of called, so that tellReady runs from the loop and not in the middle of
    // initialize.
    Loop::current().post([ready = Callable<>(this, &TextInput::tellReady)] { ready(); });
}

// For text set by code: neither _restrict nor _maxChars is applied, and CHANGE is raised without
// TEXT_EDITED. The caret goes to the end, so no old index can lie beyond the new text.
void TextInput::set_text(std::string text) {
    if (_text == text) return;
    _text = std::move(text);
    _caret = _anchor = static_cast<int>(textLength(_text));
    invalidate(DATA);
    raise(CHANGE);
}

// Looks

void TextInput::setBackground(int state, Ref<DisplayObject> background) {
    auto& old = _backgrounds[state];
    if (old == background) return;
    if (old) old->removeFromParent(true);
    old = std::move(background);
    // Index 0 puts it beneath the window with the text.
    if (old) addChildAt(old, 0);
    invalidate(SKIN);
}

void TextInput::set_numberOfLines(int lines) {
    _isMultiline = lines > 1;
    _numberOfLines = lines;
    invalidate(STYLES);
}

// The order matters. The text comes first, as its line height decides the default size in
// refreshBackground; placeText needs that size for the room it has; refreshSelection reads boxes
// from the text as laid out by then. The window is told last, when the field has its final bounds.
void TextInput::draw() {
    if (isInvalid(DATA | STYLES | SIZE | STATE)) refreshText();
    refreshBackground();
    placeText();
    refreshSelection();
    if (hasFocus()) tellWindow();
}

void TextInput::refreshBackground() {
    const int wanted = !get_isEnabled() ? 2 : hasFocus() ? 1 : 0;
    // A state without its own background, disabled or focused, falls back to the normal one.
    DisplayObject* const shown = (_backgrounds[wanted] ? _backgrounds[wanted] : _backgrounds[0]).get();
    for (auto& background : _backgrounds)
        if (background) background->set_visible(background == shown);
    // The least size when none is given: with paddings of 5 and three lines of 20, the height is
    // 70. A background that is naturally larger raises it.
    Point size{200, _padding.top + _padding.bottom + lineHeight() * (_isMultiline ? _numberOfLines : 1)};
    if (shown) {
        LayoutItem item(*shown);
        item.fitWidth(std::nullopt);
        item.fitHeight(std::nullopt);
        size = {std::max(size.x, item.width()), std::max(size.y, item.height())};
    }
    takeSize(size.x, size.y);
    if (shown) LayoutItem(*shown).fit(get_width(), get_height());
}

// Text being composed is put in at the caret for display only. A masked field shows one dot for
// each unit that textLength counts, so an index into the text is also an index into the dots.
std::string TextInput::shownText() const {
    const std::string text =
        _composed.empty() ? _text : textPart(_text, 0, _caret) + _composed + textPart(_text, _caret);
    if (!_isMasked) return text;
    std::string dots;
    for (std::size_t i = textLength(text); i > 0; --i) dots += "•";
    return dots;
}

int TextInput::shownCaret() const { return _composed.empty() ? _caret : _caret + _composedCaret; }

void TextInput::refreshText() {
    const std::string text = shownText();
    const bool isPrompt = text.empty();
    // The prompt uses the text's own format when it has none.
    _field->set_format(isPrompt && _promptFormat ? _promptFormat : _format);
    _field->set_text(isPrompt ? _prompt : text);
    _field->set_wordWrap(_isMultiline);
    if (_format) static_cast<Quad*>(_caretLine)->set_color(_format->color);
}

// An average over the lines now shown, which may be the prompt's. The lower limit of 1 prevents a
// division by zero.
double TextInput::lineHeight() const { return _field->get_textHeight() / std::max(1, _field->get_lineCount()); }

// Whole lines only.
Point TextInput::roomOfText() const {
    const Point room{std::max(0.0, get_width() - _padding.left - _padding.right),
                     std::max(0.0, get_height() - _padding.top - _padding.bottom)};
    const double line = lineHeight();
    // In a height of 70 with lines of 20 there is room for 60. The small addition keeps a quotient
    // like 2.9999999 from losing a line. A field lower than one line keeps the height it has.
    return {room.x, _isMultiline && room.y > line ? std::floor(room.y / line + 1e-6) * line : room.y};
}

// Scrolls the text so that the caret is in view, or without the focus to its beginning.
void TextInput::placeText() {
    const Point room = roomOfText();
    // A single line is measured without a limit first. It gets the room's width only if it fits; a
    // longer one stays unwrapped and is scrolled.
    if (!_isMultiline) _field->set_wrapWidth(std::nullopt);
    if (_isMultiline || _field->get_textWidth() <= room.x) _field->set_wrapWidth(room.x);

    const Rect caret = _field->get_caretBox(shownCaret());
    _field->set_y(_isMultiline ? 0 : std::round((room.y - caret.height) / 2));
    _selection->set_y(_field->get_y());
    _caretLine->place(std::round(caret.x), std::round(_field->get_y() + caret.y));
    _caretLine->set_height(caret.height);

    const double line = lineHeight();
    const double begin = _isMultiline ? caret.y : caret.x, end = _isMultiline ? caret.y + line : caret.x + 2;
    const double seen = _isMultiline ? room.y : room.x, from = _isMultiline ? wholeLines(_scrolled, line) : _scrolled;
    // Moves no further than needed. With a room of 100, a caret at 150 ends at 152, so 0 becomes
    // 52; a caret back at 30 then gives 30. A caret already in view leaves the position as it was.
    scrollTo(hasFocus() ? std::min(begin, std::max(from, end - seen)) : 0);
}

void TextInput::scrollTo(double position) {
    const Point room = roomOfText();
    const double width = _field->get_textWidth();
    // A single line has 2 more to scroll than its text, the caret's width, so that the caret is
    // visible behind the last character.
    const double hidden = _isMultiline ? _field->get_textHeight() - room.y : width > room.x ? width + 2 - room.x : 0;
    _scrolled = std::round(std::clamp(position, 0.0, std::max(0.0, hidden)));
    const Point away = _isMultiline ? Point{0, _scrolled} : Point{_scrolled, 0};
    // The window moves back by the scrolled length while its clip moves forward by the same, so
    // the visible area stands still. With a left padding of 8 and 52 scrolled, the window is at
    // -44 and the clip begins at 52, again 8.
    _window->place(_padding.left - away.x, _padding.top - away.y);
    _window->set_clip(Rect{away.x, away.y, room.x, room.y});
}

// Lays a colour under the selected text, and a line under the text that is being composed.
void TextInput::refreshSelection() {
    _selection->removeChildren(true);
    const auto mark = [&](int begin, int end, bool isLine) {
        if (begin == end) return;
        for (const Rect& box : _field->get_rangeBoxes(begin, end)) {
            auto* quad = _selection->add<Quad>(box.width, isLine ? 2 : box.height, _selectionColor);
            quad->place(box.x, isLine ? box.bottom() - 2 : box.y);
        }
    };
    // Without the focus the selection is remembered but not shown.
    if (!hasFocus()) return showCaret();
    if (!_composed.empty())
        mark(_caret, _caret + static_cast<int>(textLength(_composed)), true);
    else
        mark(std::min(_caret, _anchor), std::max(_caret, _anchor), false);
    showCaret();
}

// A selection takes the caret's place, but composing shows it even so.
void TextInput::showCaret() { _caretLine->set_visible(hasFocus() && (_caret == _anchor || !_composed.empty())); }

void TextInput::onBlink() { _caretLine->set_visible(!_caretLine->get_visible() && _caret == _anchor); }

// Focus

bool TextInput::hasFocus() const { return focusedField == this; }
TextInput* TextInput::get_focused() { return focusedField; }

void TextInput::assignFocus() {
    // A field that is not on the stage yet only remembers the wish; onEnterStage then asks again.
    _wantsFocus = !get_stage();
    if (hasFocus() || !get_isEnabled() || _wantsFocus) return;
    // The old field must let go first: its clearFocus does nothing once focusedField names
    // another, and its listeners would stay.
    if (focusedField) focusedField->clearFocus();
    focusedField = this;
    Window& window = Window::current();
    window.text.add(this, &TextInput::onText);
    window.keyDown.add(this, &TextInput::onKeyDown, FIRST);
    window.keyUp.add(this, &TextInput::onKeyUp, FIRST);
    window.deactivated.add(this, &TextInput::clearFocus);
    get_stage()->on(TOUCH, this, &TextInput::onStageTouch);
    _blink.repeat(BLINK_TIME);
    tellWindow();
    invalidate(STATE);
    // Raised last, so listeners find the field fully connected.
    raise(FOCUS_IN);
}

void TextInput::awaitTyping() {
    if (!TouchInput::isMouseInUse()) return;
    assignFocus();
    selectRange(0, static_cast<int>(textLength(_text)));
    // Tells onKeyDown that the player did not choose this focus: the back key then ends it, but
    // its release is left to others.
    _isFocusGiven = true;
}

void TextInput::clearFocus() {
    if (!hasFocus()) return;
    _isFocusGiven = false;
    // What was being composed is kept as typed text. It is taken out of _composed first, so it is
    // not shown a second time beside the inserted text.
    if (!_composed.empty()) insert(std::exchange(_composed, {}));
    focusedField = nullptr;
    Window& window = Window::current();
    window.text.remove(this, &TextInput::onText);
    window.keyDown.remove(this, &TextInput::onKeyDown);
    // After the back key's press, this listener stays for the release; onKeyUp removes it.
    if (!_isBackDown) window.keyUp.remove(this, &TextInput::onKeyUp);
    window.deactivated.remove(this, &TextInput::clearFocus);
    window.stopText();
    if (get_stage()) get_stage()->off(TOUCH, this, &TextInput::onStageTouch);
    _blink.stop();
    endDrag();
    invalidate(STATE);
    raise(FOCUS_OUT);
}

// Needs a stage. Callers have the focus, which is given only on a stage and cleared on leaving it.
void TextInput::tellWindow() {
    Window::current().startText(get_stage()->inWindow(matrixTo(nullptr).bounds(localBounds())));
}

void TextInput::onEnterStage() {
    Control::onEnterStage();
    if (_wantsFocus) assignFocus();
}

void TextInput::onLeaveStage() {
    // Leaves no wish behind, so a field that returns to the stage does not take the focus by
    // itself.
    clearFocus();
    _tap.forget();
    endDrag();
    Control::onLeaveStage();
}

void TextInput::set_isEnabled(bool isEnabled) {
    if (!isEnabled) clearFocus();
    Control::set_isEnabled(isEnabled);
}

void TextInput::focusNext(bool isBackward) {
    TextInput* const next = fieldBeside(*this, isBackward);
    if (!next) return;
    if (!next->_isMultiline) next->selectRange(0, static_cast<int>(textLength(next->_text)));
    // Goes through all parents, as scroll containers may be nested and each has to bring the field
    // into view.
    for (auto* around = next->get_parent(); around; around = around->get_parent())
        if (auto* const scroller = dynamic_cast<ScrollContainer*>(around)) scroller->scrollToChild(*next, 0);
    next->assignFocus();
}

// Touches

int TextInput::caretAt(Point onStage) {
    // Brings the layout up to date first, else the place would be looked up in old text.
    validate();
    // The field may show more than _text, such as the prompt: a touch on its fourth letter still
    // means 0 in an empty text.
    return std::clamp(_field->get_caretAt(_field->toLocal(onStage)), 0, static_cast<int>(textLength(_text)));
}

void TextInput::onTouch(const Touches& touches) {
    if (!get_isEnabled()) return;
    const Touch* const begun = touches.on(*this, TouchPhase::began);
    if (begun && _touchId < 0) press(*begun, touches.shift);
    // Fed before the returns below, so that the tap sees the whole course of the touch.
    const bool isTap = _tap.follow(touches);
    const Touch* const touch = touches.withId(_touchId);
    if (!touch) return;
    if (touch->phase == TouchPhase::moved) drag(*touch);
    if (!touch->isGone()) return;
    // Read before endDrag resets it. A drag, a long press or a mouse press in a focused field has
    // already set the caret, so lifting must not do it again.
    const bool isDrag = _drag != Drag::none;
    endDrag();
    if (!isTap || isDrag) return;
    const int at = caretAt(touch->position);  // before the focus scrolls the text
    // A double tap selects a word only if the field had the focus before this second tap.
    const bool isNextTap = hasFocus() && touch->taps == 2;
    assignFocus();
    isNextTap ? selectWordAt(at) : moveCaret(at, false);
}

void TextInput::press(const Touch& touch, bool isShiftDown) {
    _touchId = touch.id;
    _pressedAt = touch.position;
    _scrolledBefore = _scrolled;
    // A finger may still become a tap, a scroll or a long press, so nothing is selected yet. The
    // mouse selects from its press on.
    if (touch.id != MOUSE) return _longPress.start(LONG_PRESS_TIME);
    if (!hasFocus()) return;
    _drag = Drag::selects;
    const int at = caretAt(touch.position);
    touch.taps == 2 ? selectWordAt(at) : moveCaret(at, isShiftDown);
}

void TextInput::drag(const Touch& touch) {
    if (_drag == Drag::selects) {
        takeTouch(touch);
        return moveCaret(caretAt(touch.position), true);
    }
    const Point away = touch.position - _pressedAt;
    const double way = _isMultiline ? away.y : away.x;
    if (away.length() >= dragDistance()) _longPress.stop();
    // The distance is asked only until a drag begins; afterwards small moves scroll as well.
    if (!hasFocus() || (_drag == Drag::none && std::abs(way) < dragDistance())) return;
    const double before = _scrolled;
    // Counted from the position at the press, not from the last move: begun at 40, a finger 30 to
    // the left gives 70.
    scrollTo(_scrolledBefore - way);
    // The touch is taken only when the text really moved. Text that fits, or is at its end, leaves
    // the touch to what lies round the field.
    if (_drag == Drag::scrolls || _scrolled == before) return;
    _drag = Drag::scrolls;
    takeTouch(touch);
}

void TextInput::onWheel(const Wheel& wheel, Event& event) {
    const double before = _scrolled;
    if (hasFocus()) scrollTo(before + (_isMultiline ? wheel.y : wheel.x) * LINES_A_NOTCH * lineHeight());
    if (_scrolled != before) event.stop();  // else what lies round the field moves
}

void TextInput::endDrag() {
    _longPress.stop();
    _touchId = -1;
    // Several lines settle on a whole one, so that none stays cut in half at the edge.
    if (std::exchange(_drag, Drag::none) == Drag::scrolls && _isMultiline)
        scrollTo(wholeLines(_scrolled, lineHeight()));
}

void TextInput::onLongPress() {
    // Looked up before the focus, which may scroll the text under the finger.
    const int at = caretAt(_pressedAt);
    takeTouch({.id = _touchId, .target = this});
    // Further moves now extend the selection, and the lift does not count as a tap.
    _drag = Drag::selects;
    assignFocus();
    selectWordAt(at);
}

void TextInput::touchTaken(int touchId) {
    _tap.forget(touchId);
    if (touchId == _touchId) endDrag();
}

// A touch outside ends the focus. Another field takes it by itself when tapped.
void TextInput::onStageTouch(const Touches& touches) {
    for (const Touch& touch : touches.all()) {
        if (touch.phase != TouchPhase::began || !touch.target || contains(touch.target.get())) continue;
        if (!dynamic_cast<TextInput*>(touch.target.get())) return clearFocus();
    }
}

// Editing

void TextInput::edited(std::string text, int caret) {
    _text = std::move(text);
    _caret = _anchor = caret;
    invalidate(DATA);
    bubble(TEXT_EDITED);
    raise(CHANGE);
}

std::string TextInput::allowed(std::string_view text) const {
    std::string result;
    for (std::size_t at = 0; at < text.size();) {
        // Bytes of the form 10xxxxxx continue a UTF-8 character, so one of several bytes is judged
        // and kept as a whole.
        std::size_t end = at + 1;
        while (end < text.size() && (text[end] & 0xc0) == 0x80) ++end;
        const std::string_view character = text.substr(at, end - at);
        at = end;
        if (character == "\r") continue;
        const bool isControl = character.size() == 1 && static_cast<unsigned char>(character[0]) < 32;
        // A break is kept in a field of several lines whatever _restrict says; elsewhere it
        // becomes a space if spaces are allowed. Pasting "1", a break and "2" into a single line
        // gives "1 2", but "12" when only "0-9" is allowed. Other control characters, such as
        // tabs, are dropped.
        if (character == "\n" ? _isMultiline : !isControl && isInRanges(character, _restrict))
            result += character;
        else if (character == "\n" && isInRanges(" ", _restrict))
            result += ' ';
    }
    return result;
}

void TextInput::insert(std::string text) {
    const int begin = std::min(_caret, _anchor), end = std::max(_caret, _anchor);
    text = allowed(text);
    // Selected text makes room, as it is replaced: of at most 10 characters with 8 there and 3
    // selected, 5 are left. If nothing may be inserted, the selection stays untouched.
    const int length = static_cast<int>(textLength(_text)) - (end - begin);
    if (_maxChars > 0) text = textPart(text, 0, std::max(0, _maxChars - length));
    if (text.empty()) return;
    edited(textPart(_text, 0, begin) + text + textPart(_text, end), begin + static_cast<int>(textLength(text)));
}

// Expects begin not to lie after end. Equal places, as at the text's ends, change nothing and
// raise nothing.
void TextInput::erase(int begin, int end) {
    if (begin != end) edited(textPart(_text, 0, begin) + textPart(_text, end), begin);
}

// begin becomes the anchor and end the caret, so a range may also run backwards. Both are limited
// to the text.
void TextInput::selectRange(int begin, int end) {
    const int length = static_cast<int>(textLength(_text));
    _anchor = std::clamp(begin, 0, length);
    _caret = std::clamp(end, 0, length);
    invalidate(SELECTED);
}

void TextInput::moveCaret(int to, bool isSelecting) {
    selectRange(isSelecting ? _anchor : to, to);
    // Starts the blinking anew, so that the caret does not vanish just after it moved.
    if (hasFocus()) _blink.repeat(BLINK_TIME);
}

int TextInput::wordFrom(int index, bool isForth) const {
    const int end = isForth ? static_cast<int>(textLength(_text)) : 0;
    // A masked field must not show by its jumps where words end, so it goes all the way.
    if (_isMasked) return end;
    // Looks at the character that the next step would pass: behind the index going forth, before
    // it going back. Gaps are passed first, then the word: in "one two", back from 7 gives 4, and
    // from 4 gives 0.
    const auto isPart = [&](int at) { return isWordPart(textPart(_text, isForth ? at : at - 1, 1)); };
    const int step = isForth ? 1 : -1;
    while (index != end && !isPart(index)) index += step;
    while (index != end && isPart(index)) index += step;
    return index;
}

// The place beside the caret. A masked field shows only dots, so characters are counted in the text itself.
int TextInput::beside(CaretStep step) const {
    if (!_isMasked) return _field->get_caretBeside(_caret, step);
    const bool isForth = step == CaretStep::forth || step == CaretStep::right;
    const int length = static_cast<int>(textLength(_text));
    if (_caret == (isForth ? length : 0)) return _caret;
    // One unit that yields no text is taken as half of a character of two units; the step passes
    // both, so that the caret never stands inside it.
    const bool isWhole = !textPart(_text, isForth ? _caret : _caret - 1, 1).empty();
    return _caret + (isForth ? 1 : -1) * (isWhole ? 1 : 2);
}

void TextInput::onText(const TextEvent& event) {
    if (event.isComposing) {
        // composing replaces the selected text
        if (!event.text.empty()) erase(std::min(_caret, _anchor), std::max(_caret, _anchor));
        _composed = event.text;
        _composedCaret = event.selectionStart + event.selectionLength;
        return invalidate(DATA);
    }
    // The final text replaces the preview. The field is marked invalid here as well, since insert
    // may refuse the text and the preview must still go.
    _composed.clear();
    invalidate(DATA);
    insert(event.text);
}

void TextInput::onKeyDown(KeyEvent& event) {
    // Listeners called below may drop the last other reference to the field.
    const Ref<TextInput> kept = this;
    event.stopAtOnce();
    if (!_composed.empty()) return;  // the keys belong to what is being composed
    // The keys below read caret places, which must match the text after earlier keys.
    validate();
    switch (event.code) {
        case Key::Back:
            event.preventDefault();
            // Set before clearFocus, which reads it to decide whether to keep hearing key
            // releases.
            _isBackDown = !_isFocusGiven;
            return clearFocus();
        case Key::Tab:
        case Key::Return:
            event.preventDefault();
            raise(KEY_DOWN, event.code);
            // A listener to KEY_DOWN may have ended or moved the focus; then the key has done its
            // work.
            if (!hasFocus()) return;
            if (event.code == Key::Tab) return focusNext(event.modifiers.shift);
            if (_isMultiline) return insert("\n");
            return raise(ENTER);
        default:
            if (event.modifiers.control ? commandByKey(event) : editByKey(event)) event.preventDefault();
    }
}

// The back key's release belongs to the field that its press has left: it must not leave the screen, too.
void TextInput::onKeyUp(KeyEvent& event) {
    event.stopAtOnce();
    if (event.code != Key::Back || !std::exchange(_isBackDown, false)) return;
    event.preventDefault();
    // If the focus has come back meanwhile, the listener is in use again and stays.
    if (!hasFocus()) Window::current().keyUp.remove(this, &TextInput::onKeyUp);
}

bool TextInput::commandByKey(const KeyEvent& event) {
    const int begin = std::min(_caret, _anchor), end = std::max(_caret, _anchor);
    switch (event.code) {
        case 'A':
            selectRange(0, static_cast<int>(textLength(_text)));
            return true;
        case 'C':
        case 'X':
            // Masked text never reaches the clipboard. The key still counts as used.
            if (begin == end || _isMasked) return true;
            Window::current().set_clipboard(textPart(_text, begin, end - begin));
            if (event.code == 'X') erase(begin, end);
            return true;
        case 'V':
            // In a single line a break at the end of copied text would become a stray space, so
            // outer breaks go first.
            insert(_isMultiline ? Window::current().clipboard() : withoutOuterBreaks(Window::current().clipboard()));
            return true;
        case Key::Left:
        case Key::Right:
            moveCaret(wordFrom(_caret, event.code == Key::Right), event.modifiers.shift);
            return true;
        case Key::Backspace:
        case Key::Delete:
            if (begin != end)
                erase(begin, end);
            else if (event.code == Key::Delete)
                erase(_caret, wordFrom(_caret, true));
            else
                erase(wordFrom(_caret, false), _caret);
            return true;
        default:
            return false;
    }
}

bool TextInput::editByKey(const KeyEvent& event) {
    const int begin = std::min(_caret, _anchor), end = std::max(_caret, _anchor);
    const bool isSelecting = event.modifiers.shift;
    const Rect caret = _field->get_caretBox(_caret);
    const auto moveTo = [&](Point at) { moveCaret(_field->get_caretAt(at), isSelecting); };
    switch (event.code) {
        case Key::Backspace:
            // A selection is deleted as a whole; otherwise the character beside the caret goes.
            begin != end ? erase(begin, end) : erase(beside(CaretStep::back), _caret);
            return true;
        case Key::Delete:
            begin != end ? erase(begin, end) : erase(_caret, beside(CaretStep::forth));
            return true;
        case Key::Left:
            // Without shift, an arrow first drops the selection and puts the caret at its edge,
            // without a step.
            if (begin != end && !isSelecting)
                moveCaret(begin, false);
            else
                moveCaret(beside(CaretStep::left), isSelecting);
            return true;
        case Key::Right:
            if (begin != end && !isSelecting)
                moveCaret(end, false);
            else
                moveCaret(beside(CaretStep::right), isSelecting);
            return true;
        case Key::Up:
            // Aims at the middle of the line above: a caret at y 40 with height 20 gives y 30. On
            // the first line, or in a single one, it goes to the beginning.
            _isMultiline&& caret.y > 0 ? moveTo({caret.x, caret.y - caret.height / 2}) : moveCaret(0, isSelecting);
            return true;
        case Key::Down:
            moveTo({caret.x, caret.bottom() + caret.height / 2});
            return true;
        case Key::Home:
            // A point left of the text at the caret's height finds the start of this line, not of
            // the whole text. End does the same with a point far to the right.
            moveTo({-1, caret.center().y});
            return true;
        case Key::End:
            moveTo({1e6, caret.center().y});
            return true;
        default:
            return false;
    }
}

}  // namespace korvadia
