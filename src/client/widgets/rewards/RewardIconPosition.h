#pragma once

#include <optional>
#include <vector>

#include "core/Rect.h"

namespace korvadia {

// The places on the stage from which the parts of a reward fly.
struct RewardIconPosition {
    std::optional<Point> wood, stone, iron, favor, culture, coinsOfWar, coinsOfWisdom, power;
    std::vector<Point> unitPositions;
};

}  // namespace korvadia
