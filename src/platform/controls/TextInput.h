#pragma once

#include <array>

#include "controls/Layout.h"
#include "controls/Tap.h"
#include "core/Timer.h"
#include "stage/TextFormat.h"

namespace korvadia {

class Text;
enum class CaretStep;
struct KeyEvent;
struct Wheel;

struct TextEvent;

// A text that the player writes. Positions in it count UTF-16 code units; a line break is "\n".
class TextInput : public Control {
public:
    static constexpr EventId<> READY{"ready"};  // once, in the turn after `initialize`
    static constexpr EventId<> TEXT_EDITED{
        "textEdited"};                          // the player has changed the text; CHANGE also comes when code does
    static constexpr EventId<> ENTER{"enter"};  // the return key of a single line
    static constexpr EventId<int> KEY_DOWN{"keyDown"};  // the code of Tab or Return

    explicit TextInput(std::string styleName = {}, bool isMultiline = false);
    ~TextInput() override;

    const std::string& get_text() const { return _text; }
    virtual void set_text(std::string text);
    void set_prompt(std::string prompt) { change(_prompt, std::move(prompt), DATA); }  // shown while the field is empty
    void set_maxChars(int maxChars) { change(_maxChars, maxChars); }                   // 0: no limit
    void set_restrict(std::string ranges) { change(_restrict, std::move(ranges)); }    // "A-Za-z0-9"; empty: all
    void set_displayAsPassword(bool isMasked) { change(_isMasked, isMasked, DATA); }
    // the visible lines of a field without a set height; more than one makes it multi-line
    void set_numberOfLines(int lines);

    // Looks.
    void set_textFormat(Ref<const TextFormat> format) { change(_format, std::move(format), STYLES); }
    const Ref<const TextFormat>& get_textFormat() const { return _format; }
    void set_promptFormat(Ref<const TextFormat> format) { change(_promptFormat, std::move(format), STYLES); }
    void set_padding(const Insets& padding) { change(_padding, padding, STYLES); }
    const Insets& get_padding() const { return _padding; }
    void set_background(Ref<DisplayObject> background) { setBackground(0, std::move(background)); }
    void set_focusedBackground(Ref<DisplayObject> background) { setBackground(1, std::move(background)); }
    void set_disabledBackground(Ref<DisplayObject> background) { setBackground(2, std::move(background)); }
    void set_selectionColor(unsigned color) { change(_selectionColor, color, STYLES); }

    // What a keyboard on the screen should offer.
    enum class Keyboard { normal, email, number };
    enum class Capitals { none, word, sentence, all };
    enum class ReturnKey { normal, done, search };
    Keyboard softKeyboardType = Keyboard::normal;
    Capitals autoCapitalize = Capitals::none;
    ReturnKey returnKeyLabel = ReturnKey::normal;
    bool autoCorrect = false;

    // Gives this field the keyboard. If the player then taps elsewhere, FOCUS_OUT comes before the tap takes effect.
    void assignFocus();
    void clearFocus();
    // For a field whose page was opened by a mouse click: what is typed next replaces the old text, and the back key
    // also leaves the page. After a tap by a finger this does nothing, as a phone's keyboard would hide the page.
    void awaitTyping();
    bool hasFocus() const;
    static TextInput* get_focused();

    void selectRange(int begin, int end);
    int get_selectionAnchor() const { return _anchor; }
    int get_selectionActive() const { return _caret; }

    void set_isEnabled(bool isEnabled) override;
    void touchTaken(int touchId) override;

protected:
    void initialize() override;
    void draw() override;
    void onEnterStage() override;
    void onLeaveStage() override;

private:
    void setBackground(int state, Ref<DisplayObject> background);
    void refreshBackground();
    void refreshText();
    void refreshSelection();
    void placeText();
    double lineHeight() const;
    Point roomOfText() const;
    void scrollTo(double position);
    std::string shownText() const;
    int shownCaret() const;

    void onTouch(const Touches& touches);
    void onStageTouch(const Touches& touches);
    void press(const Touch& touch, bool isShiftDown);
    void drag(const Touch& touch);
    void onWheel(const Wheel& wheel, Event& event);
    void endDrag();
    void onLongPress();
    void selectWordAt(int index) { selectRange(wordFrom(index, false), wordFrom(index, true)); }
    int caretAt(Point onStage);
    int beside(CaretStep step) const;
    void onText(const TextEvent& event);
    void onKeyDown(KeyEvent& event);
    void onKeyUp(KeyEvent& event);
    bool editByKey(const KeyEvent& event);
    bool commandByKey(const KeyEvent& event);
    void focusNext(bool isBackward);
    void onBlink();
    void tellReady() { raise(READY); }
    void showCaret();
    void tellWindow();

    void insert(std::string text);
    std::string allowed(std::string_view text) const;
    void erase(int begin, int end);
    void edited(std::string text, int caret);
    void moveCaret(int to, bool isSelecting);
    int wordFrom(int index, bool isForth) const;

    std::string _text, _prompt, _restrict, _composed;
    int _composedCaret = 0;
    int _caret = 0, _anchor = 0;
    int _maxChars = 0, _numberOfLines = 3;
    bool _isMultiline, _isMasked = false;

    Ref<const TextFormat> _format, _promptFormat;
    Insets _padding;
    std::array<Ref<DisplayObject>, 3> _backgrounds;
    unsigned _selectionColor = 0xe79a5c;

    Container* _window;    // shows the visible part of the text
    double _scrolled = 0;  // how far the text is moved up, or in a single line to the left
    Container* _selection;
    Text* _field;
    DisplayObject* _caretLine;
    Tap _tap{*this};
    // A finger scrolls the text as far as it goes, then what lies round the field. The mouse and a long press select.
    enum class Drag { none, scrolls, selects } _drag = Drag::none;
    int _touchId = -1;
    Point _pressedAt;
    double _scrolledBefore = 0;
    Timer _longPress{this, &TextInput::onLongPress};
    bool _isBackDown = false;
    bool _wantsFocus = false;    // takes the focus as soon as the field is on the stage
    bool _isFocusGiven = false;  // code has given the focus, not the player
    Timer _blink{this, &TextInput::onBlink};
};

}  // namespace korvadia
