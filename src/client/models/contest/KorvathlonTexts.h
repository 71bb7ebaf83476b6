#pragma once

#include "foundation/texts/Underscore.h"

namespace korvadia {

// What the player can buy in the contest, as the settings list it.
struct KorvathlonTexts {
    static std::string settingAttemptText() { return _gettext("Buy another attempt in the contest"); }
    static std::string settingResetSkillsText() { return _gettext("Reset the athlete's skills"); }
    static std::string settingsTrainingBoostPayment() { return _gettext("Boost the athlete's training"); }
    static std::string settingsSlotOpenPayment() { return _gettext("Unlock training slot"); }
};

}  // namespace korvadia
