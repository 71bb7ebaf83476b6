/*
 * Lets buttons toggle and keeps one button of a group selected. The group listens to the CHANGE of
 * its buttons, so a tap and a call from code take the same path through `onChange` to `select`.
 */
#include "controls/ToggleButton.h"

#include <algorithm>

namespace korvadia {

void ToggleButton::set_toggleGroup(Ref<ToggleGroup> group) {
    if (_group == group) return;
    if (_group) _group->remove(*this);
    _group = std::move(group);
    if (_group) _group->add(*this);
}

void ToggleButton::tapped() {
    // In a group, a tap on the selected button leaves it selected but still triggers it.
    if (!_group || !get_isSelected()) set_isSelected(!get_isSelected());
    trigger();
}

void ToggleGroup::add(ToggleButton& button) {
    _buttons.push_back(&button);
    button.on(CHANGE, this, &ToggleGroup::onChange);
    if (!_selected) {
        // Set before the button changes, so that `select` finds nothing new and the group raises
        // no CHANGE.
        _selected = &button;
        button.set_isSelected(true);
    } else if (button.get_isSelected()) {
        select(button);
    }
}

void ToggleGroup::forget(ToggleButton& button) {
    std::erase(_buttons, &button);
    if (_selected == &button) _selected = nullptr;
}

void ToggleGroup::remove(ToggleButton& button) {
    button.off(CHANGE, this, &ToggleGroup::onChange);
    forget(button);
    // The first button left takes over through `onChange`, so here the group does raise CHANGE.
    if (!_selected && !_buttons.empty()) _buttons.front()->set_isSelected(true);
}

int ToggleGroup::get_selectedIndex() const {
    const auto at = std::ranges::find(_buttons, _selected);
    return at == _buttons.end() ? -1 : static_cast<int>(at - _buttons.begin());
}

void ToggleGroup::set_selectedIndex(int index) { _buttons.at(index)->set_isSelected(true); }

void ToggleGroup::onChange(Event& event) {
    auto& button = static_cast<ToggleButton&>(*event.target);
    if (button.get_isSelected())
        select(button);
    else if (&button == _selected)
        button.set_isSelected(true);  // one button of a group always stays selected
}

void ToggleGroup::select(ToggleButton& button) {
    if (&button == _selected) return;
    // The new button has to be stored before the old one is switched off, or `onChange` would take
    // the old one for the current choice and select it again.
    auto* const old = std::exchange(_selected, &button);
    if (old) old->set_isSelected(false);
    raise(CHANGE);
}

}  // namespace korvadia
