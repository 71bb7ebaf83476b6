#pragma once

#include "controls/Button.h"

namespace korvadia {

// A button whose face is a view of its owner's, in a bevelled frame. It gets its faces before it is shown.
class BevelButton : public Button {
public:
    static constexpr const char* BLUE_BEVEL = "BLUE_BEVEL";
    static constexpr const char* BROWN_BEVEL = "BROWN_BEVEL";

    using Button::Button;

    Ref<DisplayObject> innerComponent, innerComponentPressed;
};

}  // namespace korvadia
