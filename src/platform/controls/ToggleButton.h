#pragma once

#include "controls/Button.h"

namespace korvadia {

class ToggleButton;

// Keeps exactly one button of the group selected, at first the first one. Raises CHANGE when another is selected.
class ToggleGroup : public Counted, public EventSource {
public:
    void add(ToggleButton& button);
    void remove(ToggleButton& button);
    void forget(ToggleButton& button);  // like remove, but selects no other button

    int get_selectedIndex() const;
    void set_selectedIndex(int index);
    ToggleButton* get_selected() const { return _selected; }

private:
    void onChange(Event& event);
    void select(ToggleButton& button);

    std::vector<ToggleButton*> _buttons;
    ToggleButton* _selected = nullptr;
};

// Each tap turns `isSelected` over, before TRIGGERED. CHANGE comes with every change, by tap or by code.
class ToggleButton : public Button {
public:
    using Button::Button;
    ~ToggleButton() override {
        if (_group) _group->forget(*this);
    }

    // Of the buttons in one group only one can be selected.
    void set_toggleGroup(Ref<ToggleGroup> group);

protected:
    void tapped() override;

private:
    Ref<ToggleGroup> _group;
};

// A toggle button that looks like a box with its label beside it.
class CheckBox : public ToggleButton {
public:
    explicit CheckBox(std::string styleName = {}) : CheckBox({}, std::move(styleName)) {}
    CheckBox(std::string label, std::string styleName) : ToggleButton(std::move(label), std::move(styleName)) {
        set_align(Align::start);
    }
};

// A choice of which only one in its group can be selected.
class Radio : public CheckBox {
public:
    explicit Radio(Ref<ToggleGroup> group, std::string styleName = {})
        : Radio(std::move(group), {}, std::move(styleName)) {}
    Radio(Ref<ToggleGroup> group, std::string label, std::string styleName)
        : CheckBox(std::move(label), std::move(styleName)) {
        set_toggleGroup(std::move(group));
    }
};

}  // namespace korvadia
