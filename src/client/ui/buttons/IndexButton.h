#pragma once

#include "controls/Button.h"

namespace korvadia {

// One of several buttons that know their place. Its owner gives it a skin.
class IndexButton : public Button {
public:
    explicit IndexButton(int index) : Button("invisibleButton"), index(index) {}

    const int index;
};

}  // namespace korvadia
