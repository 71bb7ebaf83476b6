/*
 * Limits a text input to digits and selects the whole number when the field gains focus, so that
 * typing replaces it.
 */
#include "ui/choices/NumberField.h"

#include "core/Number.h"

namespace korvadia {

NumberField::NumberField(std::string styleName) : TextInput(std::move(styleName)) {
    set_restrict("0-9");
    // Nine digits give at most 999999999, which fits an int; ten could exceed 2147483647.
    set_maxChars(9);
    softKeyboardType = Keyboard::number;
    returnKeyLabel = ReturnKey::done;
    on(ENTER, this, &TextInput::clearFocus);
}

int NumberField::get_number() const { return toInt(std::string_view(get_text())); }

void NumberField::set_number(int number) {
    // Has to be read before set_text changes the length. The distance is absolute, as a selection
    // can run either way.
    const bool isSelected = hasFocus() && std::abs(get_selectionActive() - get_selectionAnchor()) == get_length();
    set_text(std::to_string(number));
    if (isSelected) selectAll();
}

void NumberField::initialize() {
    TextInput::initialize();
    on(FOCUS_IN, this, [this] { _isFocusNew = true; });
    on(TOUCH, this, &NumberField::selectAllOnce);  // after the tap has put the caret
}

void NumberField::selectAllOnce() {
    // Clearing the flag lets later touches place the caret until the field gains focus again.
    if (std::exchange(_isFocusNew, false)) selectAll();
}

}  // namespace korvadia
