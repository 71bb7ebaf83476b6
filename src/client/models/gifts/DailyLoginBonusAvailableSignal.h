#pragma once

#include "core/Signal.h"

namespace korvadia {

// Carries whether a gift can be claimed now.
class DailyLoginBonusAvailableSignal : public Signal<bool> {};

}  // namespace korvadia
