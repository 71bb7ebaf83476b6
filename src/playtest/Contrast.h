#pragma once

#include <vector>

#include "playtest/Sight.h"

namespace korvadia {

constexpr double LEAST_CONTRAST = 4.5;

// For each text, the least contrast of its letters against what lies behind them: from 1 to 21, and 21 where they
// are covered by another colour than their own.
std::vector<double> contrastsOf(Stage& stage, const std::vector<const Sight::Thing*>& texts);

}  // namespace korvadia
