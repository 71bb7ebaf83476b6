#include "stage/TextPixels.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace korvadia {

namespace {

constexpr int glowStrength = 2;

// Three box filters in a row, as one: the middle weight and those to one side, together 256 with both sides.
std::vector<std::uint16_t> glowWeights(double blur) {
    const int side = static_cast<int>(std::ceil((blur - 1) / 2));
    std::vector<double> box(2 * side + 1, 1), all{1};
    box.front() = box.back() = side ? (blur - (2 * side - 1)) / 2 : 1;
    for (int pass = 0; pass < 3; ++pass) {
        std::vector<double> next(all.size() + box.size() - 1);
        for (std::size_t i = 0; i < all.size(); ++i)
            for (std::size_t j = 0; j < box.size(); ++j) next[i + j] += all[i] * box[j];
        all = std::move(next);
    }
    double sum = 0;
    for (double weight : all) sum += weight;
    std::vector<std::uint16_t> weights;
    for (std::size_t i = all.size() / 2; i < all.size(); ++i)
        weights.push_back(static_cast<std::uint16_t>(all[i] / sum * 256));
    return weights;
}

// The edges, half a filter wide, are empty and stay so. `step` is 1 for rows and their width for columns.
void soften(std::uint8_t* __restrict to, const std::uint8_t* __restrict from, std::uint16_t* __restrict sums, int count,
            int step, const std::vector<std::uint16_t>& weights) {
    const int edge = step * (static_cast<int>(weights.size()) - 1);
    const int middle = weights[0];
    for (int i = edge; i < count - edge; ++i) sums[i] = static_cast<std::uint16_t>(from[i] * middle);
    for (std::size_t side = 1; side < weights.size(); ++side) {
        const int weight = weights[side], away = static_cast<int>(side) * step;
        for (int i = edge; i < count - edge; ++i)
            sums[i] = static_cast<std::uint16_t>(sums[i] + (from[i - away] + from[i + away]) * weight);
    }
    for (int i = edge; i < count - edge; ++i) to[i] = static_cast<std::uint8_t>(sums[i] >> 8);
}

}  // namespace

void addCoverage(std::uint8_t* __restrict to, const std::uint8_t* __restrict from, int count) {
    for (int i = 0; i < count; ++i) to[i] = static_cast<std::uint8_t>(std::min(255, to[i] + from[i]));
}

void paint(std::uint8_t* __restrict pixels, const std::uint8_t* __restrict coverage, int count, Color color) {
    const int channels[4] = {static_cast<int>(color >> 16 & 255), static_cast<int>(color >> 8 & 255),
                             static_cast<int>(color & 255), 255};
    // Edges of light letters look thinner than those of dark ones.
    const int light = (2 * channels[0] + 5 * channels[1] + channels[2]) / 16;
    for (int i = 0; i < count; ++i) {
        const int thin = coverage[i];
        const int over = thin + thin * (255 - thin) / 256 * light / 256, under = 255 - over;
        for (int c = 0; c < 4; ++c) {
            const int sum = channels[c] * over + pixels[4 * i + c] * under + 127;
            pixels[4 * i + c] = static_cast<std::uint8_t>((sum + (sum >> 8) + 1) >> 8);
        }
    }
}

int glowReach(double blur) { return blur > 0 ? 3 * static_cast<int>(std::ceil((std::max(1.0, blur) - 1) / 2)) : 0; }

void addGlow(std::uint8_t* __restrict pixels, int width, int height, Color color, double blur) {
    static std::vector<std::uint8_t> shape, soft;
    static std::vector<std::uint16_t> sums;
    const int count = width * height;
    shape.resize(count);
    soft.assign(count, 0);
    sums.resize(count);
    for (int i = 0; i < count; ++i) shape[i] = pixels[4 * i + 3];

    const auto weights = glowWeights(std::max(1.0, blur));
    soften(soft.data(), shape.data(), sums.data(), count, 1, weights);
    std::fill(shape.begin(), shape.end(), 0);
    soften(shape.data(), soft.data(), sums.data(), count, width, weights);

    const int channels[4] = {static_cast<int>(color >> 16 & 255), static_cast<int>(color >> 8 & 255),
                             static_cast<int>(color & 255), 255};
    for (int i = 0; i < count; ++i) {
        const int glow = std::min(255, shape[i] * glowStrength) * (255 - pixels[4 * i + 3]);
        for (int c = 0; c < 4; ++c)
            pixels[4 * i + c] = static_cast<std::uint8_t>(pixels[4 * i + c] + (glow / 255 * channels[c] + 127) / 255);
    }
}

}  // namespace korvadia
