#include "ui/choices/NumberField.h"

#include "core/Number.h"

namespace korvadia {

NumberField::NumberField(std::string styleName) : TextInput(std::move(styleName)) {
    set_restrict("0-9");
    set_maxChars(9);
    softKeyboardType = Keyboard::number;
    returnKeyLabel = ReturnKey::done;
    on(ENTER, this, &TextInput::clearFocus);
}

int NumberField::get_number() const { return toInt(std::string_view(get_text())); }

void NumberField::initialize() {
    TextInput::initialize();
    on(FOCUS_IN, this, [this] { _isFocusNew = true; });
    on(TOUCH, this, &NumberField::selectAllOnce);  // after the tap has put the caret
}

void NumberField::selectAllOnce() {
    if (std::exchange(_isFocusNew, false)) selectRange(0, static_cast<int>(get_text().size()));
}

}  // namespace korvadia
