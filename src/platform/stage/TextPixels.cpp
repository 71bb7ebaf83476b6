/*
 * Blends letters, finished pictures and glows into pixels whose colours are already multiplied by
 * alpha. Laying one over another is therefore a sum: the upper pixel plus the lower one, faded by
 * what the upper leaves free. addGlow() blurs the alpha of the drawn letters along rows, then
 * columns, and adds the result where the letters let it through. Tables and buffers are static and
 * reused, so these functions must not run on two threads at once.
 */
#include "stage/TextPixels.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <utility>
#include <vector>

namespace korvadia {

namespace {

constexpr int glowStrength = 2;

// All four channels multiplied by `part` of 255.
std::uint32_t faded(std::uint32_t pixel, std::uint32_t part) {
    // Takes two channels at a time, each with a spare byte above it, and divides by 255 with
    // rounding: 200 faded by 128 gives 25600 + 128 = 25728, its upper byte 100 is added, and 25828
    // >> 8 is 100. The sums stay below 65536, so no channel spills into the next.
    const std::uint32_t two = (pixel & 0xff00ff) * part + 0x800080;
    const std::uint32_t others = (pixel >> 8 & 0xff00ff) * part + 0x800080;
    return ((two + (two >> 8 & 0xff00ff)) >> 8 & 0xff00ff) | ((others + (others >> 8 & 0xff00ff)) & 0xff00ff00);
}

std::uint32_t solid(Color color) { return 0xff000000 | (color & 255) << 16 | (color & 0xff00) | (color >> 16 & 255); }

// A colour in each strength.
const std::array<std::uint32_t, 256>& shadesOf(Color color) {
    static std::array<std::uint32_t, 256> shades;
    static std::optional<Color> known;
    if (std::exchange(known, color) == color) return shades;
    const std::uint32_t full = solid(color);
    // Edges of light letters look thinner than those of dark ones.
    const std::uint32_t light = (2 * (full & 255) + 5 * (full >> 8 & 255) + (full >> 16 & 255)) / 16;
    // Middle strengths are raised while 0 and 255 stay: for white, `light` is 127 and 128 becomes
    // 128 + 31 = 159. For black nothing changes.
    for (std::uint32_t thin = 0; thin < 256; ++thin)
        shades[thin] = faded(full, thin + (thin * (255 - thin) * light >> 16));
    return shades;
}

// Three box filters in a row, combined into one. Gives the middle weight and those to one side; with both sides they
// add up to 256.
const std::vector<std::uint16_t>& glowWeights(double blur) {
    static std::vector<std::uint16_t> weights;
    static double known = 0;
    if (std::exchange(known, blur) == blur) return weights;
    const int side = static_cast<int>(std::ceil((blur - 1) / 2));
    std::vector<double> box(2 * side + 1, 1), all{1};
    // The ends count only in part, so that the box adds up to the blur: for 4, `side` is 2 and the
    // box is 0.5, 1, 1, 1, 0.5.
    box.front() = box.back() = side ? (blur - (2 * side - 1)) / 2 : 1;
    for (int pass = 0; pass < 3; ++pass) {
        std::vector<double> next(all.size() + box.size() - 1);
        for (std::size_t i = 0; i < all.size(); ++i)
            for (std::size_t j = 0; j < box.size(); ++j) next[i + j] += all[i] * box[j];
        all = std::move(next);
    }
    double sum = 0;
    for (double weight : all) sum += weight;
    weights.clear();
    // Cutting off the fractions keeps the weights of both sides at 256 or less together, so the
    // 16-bit sums in soften() reach at most 255 * 256 = 65280.
    for (std::size_t i = all.size() / 2; i < all.size(); ++i)
        weights.push_back(static_cast<std::uint16_t>(all[i] / sum * 256));
    return weights;
}

// `step` is 1 for rows and their width for columns. Around `from` there must be room for half a filter.
void soften(std::uint8_t* __restrict to, const std::uint8_t* __restrict from, std::uint16_t* __restrict sums, int count,
            int step, const std::vector<std::uint16_t>& weights) {
    for (int i = 0; i < count; ++i) sums[i] = static_cast<std::uint16_t>(from[i] * weights[0]);
    for (std::size_t side = 1; side < weights.size(); ++side) {
        const int weight = weights[side], away = static_cast<int>(side) * step;
        for (int i = 0; i < count; ++i)
            sums[i] = static_cast<std::uint16_t>(sums[i] + (from[i - away] + from[i + away]) * weight);
    }
    for (int i = 0; i < count; ++i) to[i] = static_cast<std::uint8_t>(sums[i] >> 8);
}

// Scales the glow to its strength, and keeps it only where the letters are transparent.
void shineThrough(std::uint8_t* __restrict glow, const std::uint8_t* __restrict letters, int count) {
    // A glow of 100 where the letters have 55 is doubled to 200, then becomes 200 * 200 / 255,
    // rounded to 157. The result is at most 255 minus the letters' alpha, so addGlow() can add it
    // without overflow.
    for (int i = 0; i < count; ++i) {
        const int strong = std::min(255, glow[i] * glowStrength);
        const auto product = static_cast<std::uint16_t>(strong * (255 - letters[i]) + 128);
        glow[i] = static_cast<std::uint8_t>((product + (product >> 8)) >> 8);
    }
}

}  // namespace

void paint(std::uint32_t* pixels, const std::uint8_t* coverage, int count, Color color) {
    const auto& shades = shadesOf(color);
    for (int i = 0; i < count; ++i) {
        const std::uint32_t under = pixels[i], over = shades[coverage[i]];
        pixels[i] = over;
        if (under) pixels[i] += faded(under, 255 - (over >> 24));  // letters seldom touch
    }
}

void paint(std::uint32_t* pixels, const std::uint32_t* picture, int count) {
    for (int i = 0; i < count; ++i) pixels[i] = picture[i] + faded(pixels[i], 255 - (picture[i] >> 24));
}

// Must agree with `side` in glowWeights(), as three boxes reach three times as far as one: a blur
// of 4 gives 3 * 2 = 6 pixels.
int glowReach(double blur) { return blur > 0 ? 3 * static_cast<int>(std::ceil((std::max(1.0, blur) - 1) / 2)) : 0; }

void addGlow(std::uint32_t* __restrict pixels, int width, int height, Color color, double blur) {
    static std::vector<std::uint8_t> planes[2], glow;
    static std::vector<std::uint16_t> sums;
    const auto& weights = glowWeights(std::max(1.0, blur));
    // The column pass reads above the first row and below the last; the margin gives it zeros
    // there.
    const int count = width * height, margin = width * static_cast<int>(weights.size());
    for (auto& plane : planes) plane.assign(count + 2 * margin, 0);
    glow.resize(count);
    sums.resize(count);
    std::uint8_t *const letters = planes[0].data() + margin, *const rows = planes[1].data() + margin;
    for (int i = 0; i < count; ++i) letters[i] = static_cast<std::uint8_t>(pixels[i] >> 24);
    // This pass runs on across the ends of rows. Only the room of glowReach() at the sides keeps a
    // glow out of the neighbouring row.
    soften(rows, letters, sums.data(), count, 1, weights);
    soften(glow.data(), rows, sums.data(), count, width, weights);
    shineThrough(glow.data(), letters, count);

    const std::uint32_t full = solid(color);
    // Black has no colour channels to add, so the alpha alone gives the same sum as faded().
    if (color == 0)
        for (int i = 0; i < count; ++i) pixels[i] += static_cast<std::uint32_t>(glow[i]) << 24;
    else
        for (int i = 0; i < count; ++i) pixels[i] += faded(full, glow[i]);
}

}  // namespace korvadia
