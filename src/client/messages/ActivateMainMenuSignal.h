#pragma once

#include "core/Signal.h"

namespace korvadia {

// Whether the main menu at the bottom takes touches.
class ActivateMainMenuSignal : public Signal<bool> {};

}  // namespace korvadia
