#pragma once

#include <algorithm>

namespace korvadia {

struct TimerUtils {
    // At most 200 hours.
    static double getBoundsCheckedDelay(double milliseconds) { return std::clamp(milliseconds, 0., 720'000'000.); }
};

}  // namespace korvadia
