#pragma once

#include "controls/Layout.h"

namespace korvadia {

// Base of widgets that place their parts themselves, within a margin.
class PaddedControl : public Control {
public:
    using Control::Control;

    void setPaddings(const Insets& paddings) { change(_paddings, paddings, STYLES); }  // pixels of the device

protected:
    Insets _paddings;
};

}  // namespace korvadia
