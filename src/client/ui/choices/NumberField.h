#pragma once

#include "controls/TextInput.h"

namespace korvadia {

// A field for a whole number. The first digit that the player types replaces the old number.
class NumberField : public TextInput {
public:
    explicit NumberField(std::string styleName = "number-centered");

    int get_number() const;       // 0 while the field is empty
    void set_number(int number);  // the new number is selected if the old one was

protected:
    void initialize() override;

private:
    void selectAll() { selectRange(0, get_length()); }
    void selectAllOnce();
    int get_length() const { return static_cast<int>(get_text().size()); }

    bool _isFocusNew = false;
};

}  // namespace korvadia
