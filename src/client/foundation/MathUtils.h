#pragma once

#include <algorithm>

#include "core/Number.h"

namespace korvadia {

struct MathUtils {
    static double getPercent(double number, double min, double max) { return (number - min) / (max - min) * 100; }
    static unsigned getNumber(double percent, double min, double max) {
        return static_cast<unsigned>(toInt(percent * (max - min) / 100 + min));
    }
    // If `min` is above `max`, the result is `max`.
    static double clamp(double value, double min, double max) { return std::min(std::max(value, min), max); }
};

}  // namespace korvadia
