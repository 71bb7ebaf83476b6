#pragma once

namespace korvadia {

class TextInput;

// A view whose one field serves several amounts in turn.
struct ISharedField {
    virtual ~ISharedField() = default;
    virtual bool goOn(bool isBackward) = 0;  // shows the next amount; false: there is none
};

// The field to which the Tab key leads: the next one in the display tree in which the player can write now. After the
// last comes the first. Null: there is none.
TextInput* fieldBeside(TextInput& field, bool isBackward);

}  // namespace korvadia
