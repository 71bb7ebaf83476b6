#pragma once

#include <algorithm>

namespace korvadia {

struct TimerUtils {
    // At most 200 hours.
    static double getBoundsCheckedDelay(double milliseconds) {
        return milliseconds > 0 ? std::min(milliseconds, 720'000'000.) : 0;
    }
};

}  // namespace korvadia
