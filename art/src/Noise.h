#pragma once

namespace korvadia::art {

// A random number between 0 and 1 that belongs to a place.
double speck(int x, int y, int seed);

// Cloudy noise between 0 and 1, the same for the same place and seed; cells of one unit.
double cloud(double x, double y, int seed);

}  // namespace korvadia::art
