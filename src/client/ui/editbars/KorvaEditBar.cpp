/*
 * Shows one of two sets of buttons, depending on the edit mode, and reports a tap as a single
 * number. Taps on _edit and _turnOff switch the mode and report 0; the buttons that fill() makes
 * report their own index. Changes of the mode or of _canShowOthers go through showMode(), which
 * sets what is visible.
 */
#include "ui/editbars/KorvaEditBar.h"

#include <cmath>

#include "ui/Kit.h"
#include "ui/StyleTokens.h"

namespace korvadia {

KorvaEditBar::KorvaEditBar()
    : _bar(add<LayoutGroup>(make<AnchorLayout>())),
      _editModeButtons(_bar->add<LayoutGroup>(row(scaled(10)))),
      _otherButtons(_bar->add<LayoutGroup>(row(scaled(10)))),
      _edit(_bar->add<KorvaButton>(_gettext("Edit"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)),
      _turnOff(_bar->add<KorvaButton>("BACKGROUND_BLUE BORDER_GOLD_THIN ICON_TURN_EDIT_OFF IS_SQUARE")) {
    _bar->set_background(ground("quest_bg_tasks"));
    for (auto* left : std::initializer_list<Control*>{_edit, _editModeButtons})
        left->anchor().left(scaled(10)).centerY();
    for (auto* right : std::initializer_list<Control*>{_turnOff, _otherButtons})
        right->anchor().right(scaled(10)).centerY();
    _edit->set_name("edit");
    _turnOff->set_minTouchSize(scaled(84), scaled(84));
    _edit->on(korvadia::TRIGGERED, this, [this] { switchMode(true); });
    _turnOff->on(korvadia::TRIGGERED, this, [this] { switchMode(false); });
    showMode();
}

// The order here is the numbering: the edit mode's group first, then the others, whichever was
// filled first.
std::vector<KorvaButton*> KorvaEditBar::numberedButtons() const {
    std::vector<KorvaButton*> buttons;
    for (const auto* group : {_editModeButtons, _otherButtons})
        for (int i = 0; i < group->numChildren(); ++i)
            if (auto* button = dynamic_cast<KorvaButton*>(group->childAt(i))) buttons.push_back(button);
    return buttons;
}

void KorvaEditBar::fill(LayoutGroup& group, const Styles& styles) {
    group.removeChildren(true);
    for (const auto& style : styles) {
        auto* const button = group.add<KorvaButton>(style);
        button->set_name(StyleTokens(style).startingWith("ICON_"));
        button->set_width(scaled(92));
        button->set_minTouchSize(0, scaled(84));
        // Reads the index at the time of the tap, since a later fill() of either group can change
        // it.
        button->on(korvadia::TRIGGERED, this, [this, button] { raise(TRIGGERED, button->index); });
    }
    // Both groups are numbered anew, because a new count in the first shifts the second: 3 and 2
    // buttons get 1 to 3 and 4 to 5.
    int index = 0;
    for (auto* button : numberedButtons()) button->index = ++index;
}

void KorvaEditBar::setSecondaryStateForButton(int buttonIndex, bool isInSecondaryState) {
    for (auto* button : numberedButtons())
        if (button->index == buttonIndex) button->set_isInSecondaryState(isInSecondaryState);
}

void KorvaEditBar::set_isEditButtonEnabled(bool isEnabled) { _edit->set_isEnabled(isEnabled); }

void KorvaEditBar::showMode() {
    _turnOff->set_visible(_isInEditMode);
    _editModeButtons->set_visible(_isInEditMode);
    _edit->set_visible(!_isInEditMode && _canShowOthers);
    _otherButtons->set_visible(!_isInEditMode && _canShowOthers);
}

void KorvaEditBar::switchMode(bool isOn) {
    // The mode changes before the event, so a listener that asks for it gets the new one.
    set_isInEditMode(isOn);
    raise(TRIGGERED, 0);
}

void KorvaEditBar::draw() {
    takeSize(checkedWidth(), scaled(77));
    // At most two fifths of the bar: if scaled(200) is 200, a width of 400 gives 160 and one of
    // 600 gives 200.
    _edit->set_width(std::min<double>(scaled(200), std::trunc(get_width() * 0.4)));
    _bar->resize(get_width(), scaled(77));
}

}  // namespace korvadia
