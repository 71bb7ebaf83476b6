#pragma once

#include "controls/Button.h"

namespace korvadia {

// A button in a bevelled frame, whose face is a view that the owner gives.
class BevelButton : public Button {
public:
    static constexpr const char* BLUE_BEVEL = "BLUE_BEVEL";
    static constexpr const char* BROWN_BEVEL = "BROWN_BEVEL";

    BevelButton(std::string styleName, Ref<DisplayObject> face, Ref<DisplayObject> pressedFace = {})
        : Button(std::move(styleName)),
          innerComponent(std::move(face)),
          innerComponentPressed(std::move(pressedFace)) {}

    const Ref<DisplayObject> innerComponent, innerComponentPressed;
};

}  // namespace korvadia
