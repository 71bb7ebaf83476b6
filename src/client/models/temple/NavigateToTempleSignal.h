#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// Leads through the town to its temple, or to the screen where a temple is built.
struct NavigateToTempleSignal : Signal<std::string> {
    static constexpr const char *OPEN_TEMPLE = "OPEN_TEMPLE", *OPEN_CONSTRUCTION = "OPEN_CONSTRUCTION";
};

}  // namespace korvadia
