#pragma once

#include <cstdint>

#include "stage/Color.h"

namespace korvadia {

// Rows follow each other without a gap in all of these.

void addCoverage(std::uint8_t* __restrict to, const std::uint8_t* __restrict from, int count);
// Lays a colour over RGBA pixels as far as it covers them.
void paint(std::uint8_t* pixels, const std::uint8_t* coverage, int count, Color color);

// How far a glow of this blur reaches beyond the letters.
int glowReach(double blur);
// Puts a soft rim under what is drawn. There must be room for its reach on all sides.
void addGlow(std::uint8_t* pixels, int width, int height, Color color, double blur);

}  // namespace korvadia
