#pragma once

#include <cstdint>

#include "stage/Color.h"

namespace korvadia {

// Pixels are RGBA in the order of their bytes, multiplied by alpha.

// Lays a colour over the pixels, as far as the letter covers them.
void paint(std::uint32_t* pixels, const std::uint8_t* coverage, int count, Color color);

void paint(std::uint32_t* pixels, const std::uint32_t* picture, int count);

// How far a glow of this blur reaches beyond the letters.
int glowReach(double blur);
// Puts a soft rim under the letters. Leave room for glowReach() on all sides.
void addGlow(std::uint32_t* pixels, int width, int height, Color color, double blur);

}  // namespace korvadia
