#pragma once

#include "core/Signal.h"

namespace korvadia {

// Leaves the world, for the list of worlds.
class WorldLogoutSignal : public Signal<> {};
// Leaves the world and enters it again.
class ReLoginSignal : public Signal<> {};

}  // namespace korvadia
