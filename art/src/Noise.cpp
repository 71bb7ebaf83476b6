/*
 * Makes repeatable noise without any stored state: speck hashes a grid point and a seed, and cloud
 * blends the specks at the four corners of a cell, at two scales.
 */
#include "Noise.h"

#include <cmath>
#include <cstdint>

namespace korvadia::art {

double speck(int x, int y, int seed) {
    std::uint32_t h = std::uint32_t(x) * 374761393u + std::uint32_t(y) * 668265263u + std::uint32_t(seed) * 2246822519u;
    h = (h ^ h >> 13) * 1274126177u;
    return ((h ^ h >> 16) & 0xffff) / 65535.0;
}

double cloud(double x, double y, int seed) {
    double sum = 0, weight = 0.5;
    for (int octave = 0; octave < 2; ++octave, x *= 2.03, y *= 2.03, weight /= 2) {
        const double i = std::floor(x), j = std::floor(y), u = x - i, v = y - j;
        const double s = u * u * (3 - 2 * u), t = v * v * (3 - 2 * v);
        const int a = int(i), b = int(j);
        const double top = std::lerp(speck(a, b, seed + octave), speck(a + 1, b, seed + octave), s);
        const double bottom = std::lerp(speck(a, b + 1, seed + octave), speck(a + 1, b + 1, seed + octave), s);
        sum += std::lerp(top, bottom, t) * weight;
    }
    // The weights 0.5 and 0.25 add up to 0.75; weight has ended at 0.125, and 1 - 0.25 gives that
    // sum.
    return sum / (1 - weight * 2);
}

}  // namespace korvadia::art
