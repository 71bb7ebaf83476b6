#pragma once

#include "core/Signal.h"
#include "foundation/Coordinates.h"

namespace korvadia {

// Moves the open map to a town, and the wreath with it.
class JumpToCoordinatesSignal : public Signal<const Coordinates&> {};
// Moves the open map to the active town.
class JumpToActiveCitySignal : public Signal<> {};

}  // namespace korvadia
