#pragma once

#include <vector>

#include "playtest/Sight.h"

namespace korvadia {

constexpr double LEAST_CONTRAST = 4.5;

// Gives the least contrast of each text's letters to what lies behind them, from 1 to 21. A text gets 21 if something
// covers it or changes its colour.
std::vector<double> contrastsOf(Stage& stage, const std::vector<const Sight::Thing*>& texts);

}  // namespace korvadia
