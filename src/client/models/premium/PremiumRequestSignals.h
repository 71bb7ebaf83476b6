#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// A purchase for gold was declined by the player, or has failed.
class PremiumRequestCancelledSignal : public Signal<> {};
class PremiumRequestFailedSignal : public Signal<> {};
// Which advisor has got more time: "curator", …; "none" when none has.
class PremiumFeatureUpdateSignal : public Signal<const std::string&> {};

}  // namespace korvadia
