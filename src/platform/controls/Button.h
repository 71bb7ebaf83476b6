#pragma once

#include <array>
#include <memory>
#include <optional>

#include "controls/Layout.h"
#include "controls/Tap.h"
#include "controls/TextRenderer.h"

namespace korvadia {

class Timer;
class Touches;

enum class ButtonState { up, down, disabled, selected, selectedDown, selectedDisabled };

// Raises TRIGGERED when the player taps it: the touch begins and ends on the button, and has scrolled nothing
// meanwhile.
class Button : public Control {
public:
    static constexpr EventId<> LONG_PRESS{"longPress"};

    explicit Button(std::string styleName = {});
    Button(std::string label, std::string styleName);
    ~Button() override;

    virtual std::string get_label() const { return _label; }
    virtual void set_label(std::string label) { change(_label, std::move(label), DATA); }

    bool get_isSelected() const { return _isSelected; }
    virtual void set_isSelected(bool isSelected);  // each change raises CHANGE
    ButtonState get_state() const;

    // The skins of the button's states. A state without a skin takes that of the nearest state, in the end that of
    // `up`.
    void set_skin(Ref<DisplayObject> skin) { set_skin(ButtonState::up, std::move(skin)); }
    void set_skin(ButtonState state, Ref<DisplayObject> skin);
    DisplayObject* get_skin(ButtonState state = ButtonState::up) const { return look(state).skin.get(); }
    void set_icon(Ref<DisplayObject> icon) { set_icon(ButtonState::up, std::move(icon)); }
    void set_icon(ButtonState state, Ref<DisplayObject> icon);
    DisplayObject* get_icon(ButtonState state = ButtonState::up) const { return look(state).icon.get(); }
    void set_labelAlpha(ButtonState state, double alpha);
    double get_labelAlpha(ButtonState state) const;

    enum class IconSide { left, right, top, bottom };
    void set_iconSide(IconSide side) { change(_iconSide, side, STYLES); }
    void set_gap(double gap) { change(_gap, gap, STYLES); }
    void set_padding(const Insets& padding) { change(_padding, padding, STYLES); }
    const Insets& get_padding() const { return _padding; }
    void set_align(Align across, Align down = Align::center);  // of icon and label in the button
    void set_labelOffset(Point offset) { change(_labelOffset, offset, STYLES); }
    void set_pressedOffset(Point offset) { change(_pressedOffset, offset, STYLES); }  // of what lies on the skin
    void set_wordWrap(bool wordWrap) { change(_wordWrap, wordWrap, STYLES); }
    bool get_wordWrap() const { return _wordWrap; }
    void set_labelFactory(Factory<TextRenderer> factory);
    void set_isLongPressEnabled(bool isEnabled) { _isLongPressEnabled = isEnabled; }

    void touchTaken(int touchId) override;
    void dispose() override;

protected:
    void initialize() override;
    // Calls the steps below, in their order.
    void draw() override;
    virtual void refreshLabel();
    virtual void refreshSkin();
    virtual void refreshIcon();
    virtual void refreshLabelStyles();
    virtual void sizeToContent();
    virtual void scaleSkin();
    virtual void layoutContent();

    void onLeaveStage() override;
    virtual void onTouch(const Touches& touches);
    // Called when a tap has ended on the button.
    virtual void tapped() { trigger(); }
    // Raises the event of a tap. A subclass may raise another.
    virtual void trigger() { raise(TRIGGERED, nullptr); }

    void selectSilently(bool isSelected) { change(_isSelected, isSelected, SELECTED); }
    TextRenderer* get_labelRenderer() const { return _labelRenderer.get(); }
    void replaceLabelRenderer();       // makes a new label by the factory
    double get_maxLabelWidth() const;  // the room for the label; infinite if the button grows with it
    bool isPressed() const { return _tap.isOver(); }

    std::string _label;

private:
    struct Look {
        Ref<DisplayObject> skin, icon;
        std::optional<double> alpha;
    };
    const Look& look(ButtonState state) const { return _looks[static_cast<int>(state)]; }
    Look& look(ButtonState state) { return _looks[static_cast<int>(state)]; }
    const Ref<DisplayObject>& nearest(Ref<DisplayObject> Look::* part) const;
    void setPart(Ref<DisplayObject> Look::* part, ButtonState state, Ref<DisplayObject> view);
    void showPart(Ref<DisplayObject>& shown, const Ref<DisplayObject>& wanted, int index);
    Point contentSize() const;
    void endTouch();
    void onLongPress();

    std::array<Look, 6> _looks;
    Ref<DisplayObject> _skin, _icon;  // of the present state
    Ref<TextRenderer> _labelRenderer;
    Factory<TextRenderer> _labelFactory;
    std::unique_ptr<Timer> _longPress;
    Insets _padding;
    Point _labelOffset, _pressedOffset;
    double _gap = 0;
    IconSide _iconSide = IconSide::left;
    Align _alignAcross = Align::center, _alignDown = Align::center;
    Tap _tap{*this};
    bool _isSelected = false, _wordWrap = false, _isLongPressEnabled = false;
};

}  // namespace korvadia
