#pragma once

#include "core/Signal.h"

namespace korvadia {

class MapActivationSignal : public Signal<> {};  // the map stands

// For the ring menu. Every navigation closes it; one that leads back has told it so before.
class CloseRingMenuSignal : public Signal<> {};
class ClosedAfterBackNavigationSignal : public Signal<> {};

}  // namespace korvadia
