#pragma once

#include "foundation/texts/Underscore.h"

namespace korvadia {

// The words of the wheel.
struct WheelTexts {
    static std::string settingSpinConfitmation() { return _gettext("Buy another spin of the wheel"); }
    static std::string settingRefillConfirmation() { return _gettext("Refill the wheel"); }
};

}  // namespace korvadia
