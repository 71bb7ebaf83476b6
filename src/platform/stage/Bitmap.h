#pragma once

#include <cstdint>
#include <vector>

namespace korvadia {

// A picture in plain memory: RGBA, multiplied by alpha.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;
};

}  // namespace korvadia
