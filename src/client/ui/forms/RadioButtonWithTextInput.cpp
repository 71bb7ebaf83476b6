/*
 * Joins a radio button, a title and a text input into one choice. Focus in the input selects the
 * radio button, whose change marks the state invalid and is passed on to the owner; draw then sets
 * the opacity and lays out the parts. The style name and the return key's label are read once, in
 * initialize.
 */
#include "ui/forms/RadioButtonWithTextInput.h"

#include <cmath>

#include "controls/ToggleButton.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/choices/NumberField.h"
#include "ui/text/Label.h"

namespace korvadia {

RadioButtonWithTextInput::RadioButtonWithTextInput(Ref<ToggleGroup> group) : _group(std::move(group)) {}

RadioButtonWithTextInput::~RadioButtonWithTextInput() = default;

std::string RadioButtonWithTextInput::get_inputText() const {
    // The check for null covers calls before initialize has made the parts.
    return _radio && _radio->get_isSelected() ? _input->get_text() : "";
}

void RadioButtonWithTextInput::initialize() {
    _input = _textInputStyleName == "number" ? add<NumberField>() : add<TextInput>(_textInputStyleName);
    _input->returnKeyLabel = _returnKeyLabel;
    _radio = add<Radio>(_group);
    _title = add<Label>("", "CALIBRI MULTILINE BOLD NO_GLOW");
    _radio->on(CHANGE, this, &RadioButtonWithTextInput::onRadioChange);
    _input->on(FOCUS_IN, this, &RadioButtonWithTextInput::onFocusIn);
    _input->on(FOCUS_OUT, this, &RadioButtonWithTextInput::onFocusOut);
    _input->on(TextInput::ENTER, this, &RadioButtonWithTextInput::onEnter);
    if (_radio->get_isSelected()) _input->awaitTyping();
}

void RadioButtonWithTextInput::onRadioChange() {
    invalidate(STATE);
    raise(CHANGE);
}

void RadioButtonWithTextInput::onFocusIn() { _radio->set_isSelected(true); }

void RadioButtonWithTextInput::onEnter() {
    _input->clearFocus();
    raise(TRIGGERED, nullptr);
}

void RadioButtonWithTextInput::draw() {
    if (!_labelText.empty()) _title->set_text(_labelText);
    set_alpha(_radio->get_isSelected() ? 1 : 0.65);

    const double gap = scaled(10);
    // Each step needs the one before: the radio button's width gives the left edge, the title's
    // width its wrapped height, and that the input's place. With a gap of 10, a radio button 40
    // wide and a width of 300, left is 60 and room 240.
    _radio->validate();
    const double left = _radio->get_width() + 2 * gap, room = get_width() - left;
    _title->set_width(room);
    _title->validate();
    _title->place(left, scaled(20));
    _input->set_width(room);
    _input->validate();
    _input->place(left, _title->get_y() + _title->get_height() + gap);
    _radio->place(0, std::trunc(_input->get_y() + (_input->get_height() - _radio->get_height()) / 2));
    takeSize(get_width(), scaled(20) + _input->get_y() + _input->get_height());
}

}  // namespace korvadia
