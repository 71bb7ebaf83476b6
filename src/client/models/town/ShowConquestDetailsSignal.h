#pragma once

#include "core/Signal.h"

namespace korvadia {

// Opens the conquest that is under way in this town.
class ShowConquestDetailsSignal : public Signal<int> {};

}  // namespace korvadia
