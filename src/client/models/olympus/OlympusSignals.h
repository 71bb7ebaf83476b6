#pragma once

#include "core/Signal.h"

namespace korvadia {

// Asks for the window of a temple: its id, and whether back leads to the Olympus window instead of the map.
class OlympusTempleInfoOpenSignal : public Signal<int, bool> {};
// A notice about Olympus has come.
class OlympusMassNotificationHandledSignal : public Signal<> {};

}  // namespace korvadia
