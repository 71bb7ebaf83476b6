#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "stage/Color.h"
#include "stage/Geometry.h"

namespace korvadia {

struct GradientStop {
    Color color = 0xffffff;
    double alpha = 1;
    double at = 0;  // from 0 to 1
};

// A picture in plain memory: RGBA, multiplied by alpha.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    // A part of a disc in a square of twice its radius. Angles are in degrees, clockwise from the right. The gradient
    // runs from the left to the right edge, or as `gradientPlace` maps the way from (0, 0) to (1, 0).
    static Bitmap sector(int radius, double start, double sweep, std::span<const GradientStop> gradient,
                         std::optional<Matrix> gradientPlace = {});
    // A disc whose gradient runs from its centre to its rim.
    static Bitmap disc(int radius, std::span<const GradientStop> gradient);
};

}  // namespace korvadia
