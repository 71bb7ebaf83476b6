#pragma once

namespace korvadia {

class TextInput;

// A view round one field that serves several amounts in turn.
struct ISharedField {
    virtual ~ISharedField() = default;
    virtual bool goOn(bool isBackward) = 0;  // to the next of them; false: there is none
};

// Where the Tab key leads: of the fields of the stage that the player can write in now, the next one in the tree. After
// the last comes the first.
TextInput* fieldBeside(TextInput& field, bool isBackward);  // none: no field can be written in

}  // namespace korvadia
