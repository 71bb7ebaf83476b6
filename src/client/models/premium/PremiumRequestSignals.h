#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// A purchase for gold is on its way, was declined by the player, or has failed.
class PremiumRequestSentSignal : public Signal<> {};
class PremiumRequestCancelledSignal : public Signal<> {};
class PremiumRequestFailedSignal : public Signal<> {};
// Which advisor has got more time: "curator", …; "none" when none has.
class PremiumFeatureUpdateSignal : public Signal<const std::string&> {};

}  // namespace korvadia
