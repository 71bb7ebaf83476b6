#pragma once

#include "controls/Button.h"

namespace korvadia {

// A button that knows its index among several. The owner gives it a skin.
class IndexButton : public Button {
public:
    explicit IndexButton(int index) : Button("invisibleButton"), index(index) {}

    const int index;
};

}  // namespace korvadia
