#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// A purchase for gold is on its way, was declined by the player, or has failed.
class PremiumRequestSentSignal : public Signal<> {};
class PremiumRequestCancelledSignal : public Signal<> {};
class PremiumRequestFailedSignal : public Signal<> {};
// Carries the advisor who was extended: "curator", …; "none" if nobody was.
class PremiumFeatureUpdateSignal : public Signal<const std::string&> {};

}  // namespace korvadia
