#pragma once

#include "controls/TextInput.h"

namespace korvadia {

// A field for a whole number. What the player types first replaces the old one.
class NumberField : public TextInput {
public:
    explicit NumberField(std::string styleName = "number-centered");

    int get_number() const;  // 0 while it is empty
    void set_number(int number) { set_text(std::to_string(number)); }

protected:
    void initialize() override;

private:
    void selectAllOnce();

    bool _isFocusNew = false;
};

}  // namespace korvadia
