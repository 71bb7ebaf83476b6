#pragma once

#include <optional>
#include <vector>

#include "core/Rect.h"

namespace korvadia {

// Where on the stage a display shows the parts of a reward: they fly from there.
struct RewardIconPosition {
    std::optional<Point> wood, stone, iron, favor, culture, coinsOfWar, coinsOfWisdom, power;
    std::vector<Point> unitPositions;
};

}  // namespace korvadia
