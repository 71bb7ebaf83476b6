#include "Dxt5.h"

#include <algorithm>
#include <array>
#include <cstring>

#define STB_DXT_IMPLEMENTATION
#define STB_DXT_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_dxt.h>
#pragma GCC diagnostic pop

namespace korvadia::art {

namespace {

using Ends = std::array<int, 6>;  // red, green and blue of both colours, in 5, 6 and 5 bits

int limitOf(int i) { return i % 3 == 1 ? 63 : 31; }

using Four = float __attribute__((vector_size(16)));  // one of each mixture

// How well a block's colours are met between two ends, and which of the four mixtures each pixel takes.
struct Fit {
    float error = 0;
    std::uint32_t indices = 0;

    Fit(const Ends& ends, const std::uint8_t* rgba, const float* weight, float stopAt) {
        Four paint[3];
        for (int c = 0; c < 3; ++c) {
            for (int k = 0; k < 2; ++k) {
                const int v = ends[k * 3 + c];
                paint[c][k] = float(c == 1 ? v << 2 | v >> 4 : v << 3 | v >> 2);
            }
            paint[c][2] = (2 * paint[c][0] + paint[c][1]) / 3;
            paint[c][3] = (paint[c][0] + 2 * paint[c][1]) / 3;
        }
        for (int i = 0; i < 16 && error < stopAt; ++i) {
            const std::uint8_t* pixel = rgba + i * 4;
            const Four r = float(pixel[0]) - paint[0], g = float(pixel[1]) - paint[1], b = float(pixel[2]) - paint[2];
            const Four errors = r * r + g * g + b * b;
            std::uint32_t at = 0;
            for (std::uint32_t k = 1; k < 4; ++k)
                if (errors[k] < errors[at]) at = k;
            error += errors[at] * weight[i];
            indices |= at << (2 * i);
        }
    }
};

int valueOf(const Ends& ends, int k) { return ends[k * 3] << 11 | ends[k * 3 + 1] << 5 | ends[k * 3 + 2]; }

}  // namespace

void encodeDxt5(const std::uint8_t* rgba, std::uint8_t* block) {
    stb_compress_dxt_block(block, rgba, 1, STB_DXT_HIGHQUAL);
    float weight[16];
    for (int i = 0; i < 16; ++i) weight[i] = std::max(rgba[i * 4 + 3] * rgba[i * 4 + 3] / 65025.f, .0005f);

    Ends ends;
    for (int k = 0; k < 2; ++k) {
        const int v = block[8 + 2 * k] | block[9 + 2 * k] << 8;
        ends[k * 3] = v >> 11, ends[k * 3 + 1] = v >> 5 & 63, ends[k * 3 + 2] = v & 31;
    }
    Fit best(ends, rgba, weight, 1e30f);
    if (best.error < 4) return;
    // small steps downhill, in one colour, or both ends together
    for (bool better = true; better;) {
        better = false;
        for (int i = 0; i < 9; ++i)
            for (int step : {-1, 1, -3, 3}) {
                Ends next = ends;
                for (int k : {i < 6 ? i : i - 6, i < 6 ? i : i - 3})
                    next[k] = std::clamp(ends[k] + step, 0, limitOf(k));
                if (const Fit fit(next, rgba, weight, best.error); fit.error < best.error * 0.999f)
                    best = fit, ends = next, better = true;
            }
    }
    if (valueOf(ends, 0) < valueOf(ends, 1)) {  // the order of the ends is free, but kept as other encoders write it
        std::swap_ranges(ends.begin(), ends.begin() + 3, ends.begin() + 3);
        best.indices ^= 0x55555555;
    }
    for (int k = 0; k < 2; ++k)
        block[8 + 2 * k] = std::uint8_t(valueOf(ends, k)), block[9 + 2 * k] = std::uint8_t(valueOf(ends, k) >> 8);
    std::memcpy(block + 12, &best.indices, 4);
}

}  // namespace korvadia::art
