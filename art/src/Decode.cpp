#include "Decode.h"

#include <algorithm>

#include "Etc2.h"

namespace korvadia::art {

namespace {

std::uint64_t bigEndian(const std::uint8_t* bytes) {
    std::uint64_t bits = 0;
    for (int i = 0; i < 8; ++i) bits = bits << 8 | bytes[i];
    return bits;
}

std::uint8_t limited(int value) { return std::uint8_t(std::clamp(value, 0, 255)); }

struct Etc2Colour {
    std::uint64_t bits;

    int field(int at, int count) const { return int(bits >> at & ((1u << count) - 1)); }
    int slope(int at) const { return field(at, 3) - (field(at, 3) >= 4 ? 8 : 0); }
    int index(int i) const { return field(i, 1) | field(i + 16, 1) << 1; }

    void decode(std::uint8_t* rgba) const {
        if (!field(33, 1)) return halves(rgba, false);
        auto leaves = [&](int at) {
            const int end = field(at, 5) + slope(at - 3);
            return end < 0 || end > 31;
        };
        if (leaves(59)) return paints(rgba, true);
        if (leaves(51)) return paints(rgba, false);
        if (leaves(43)) return planar(rgba);
        halves(rgba, true);
    }

    void halves(std::uint8_t* rgba, bool near) const {
        int base[2][3];
        for (int c = 0; c < 3; ++c)
            if (near) {
                const int first = field(59 - 8 * c, 5);
                base[0][c] = etc2::expand5(first);
                base[1][c] = etc2::expand5(first + slope(56 - 8 * c));
            } else {
                for (int h = 0; h < 2; ++h) base[h][c] = etc2::expand4(field(60 - 8 * c - 4 * h, 4));
            }
        const int table[2] = {field(37, 3), field(34, 3)};
        const bool flip = field(32, 1);
        for (int i = 0; i < 16; ++i) {
            const int x = i / 4, y = i % 4, half = (flip ? y : x) / 2, k = index(i);
            const int modifier = etc2::modifiers[table[half]][k & 1] * (k & 2 ? -1 : 1);
            for (int c = 0; c < 3; ++c) rgba[(y * 4 + x) * 4 + c] = limited(base[half][c] + modifier);
        }
    }

    void paints(std::uint8_t* rgba, bool single) const {
        int one[3], other[3], distance;
        if (single) {
            one[0] = field(59, 2) << 2 | field(56, 2), one[1] = field(52, 4), one[2] = field(48, 4);
            other[0] = field(44, 4), other[1] = field(40, 4), other[2] = field(36, 4);
            distance = field(34, 2) << 1 | field(32, 1);
        } else {
            one[0] = field(59, 4), one[1] = field(56, 3) << 1 | field(52, 1), one[2] = field(51, 1) << 3 | field(47, 3);
            other[0] = field(43, 4), other[1] = field(39, 4), other[2] = field(35, 4);
            auto value = [](const int* v) { return v[0] << 8 | v[1] << 4 | v[2]; };
            distance = field(34, 1) << 2 | field(32, 1) << 1 | (value(one) >= value(other));
        }
        const int d = etc2::distances[distance];
        const int shift[2][4] = {{d, -d, d, -d}, {0, d, 0, -d}};
        for (int i = 0; i < 16; ++i) {
            const int k = index(i), *base = (single ? k == 0 : k < 2) ? one : other;
            for (int c = 0; c < 3; ++c)
                rgba[(i % 4 * 4 + i / 4) * 4 + c] = limited(etc2::expand4(base[c]) + shift[single][k]);
        }
    }

    void planar(std::uint8_t* rgba) const {
        auto six = [](int v) { return v << 2 | v >> 4; };
        auto seven = [](int v) { return v << 1 | v >> 6; };
        const int o[3] = {six(field(57, 6)), seven(field(56, 1) << 6 | field(49, 6)),
                          six(field(48, 1) << 5 | field(43, 2) << 3 | field(39, 3))};
        const int h[3] = {six(field(34, 5) << 1 | field(32, 1)), seven(field(25, 7)), six(field(19, 6))};
        const int v[3] = {six(field(13, 6)), seven(field(6, 7)), six(field(0, 6))};
        for (int y = 0; y < 4; ++y)
            for (int x = 0; x < 4; ++x)
                for (int c = 0; c < 3; ++c)
                    rgba[(y * 4 + x) * 4 + c] = limited((x * (h[c] - o[c]) + y * (v[c] - o[c]) + 4 * o[c] + 2) >> 2);
    }
};

}  // namespace

void decodeEtc2(const std::uint8_t* block, std::uint8_t* rgba) {
    Etc2Colour{bigEndian(block + 8)}.decode(rgba);
    const std::uint64_t alpha = bigEndian(block);
    const int base = block[0], times = block[1] >> 4, *table = etc2::alphaTables[block[1] & 15];
    for (int i = 0; i < 16; ++i)
        rgba[(i % 4 * 4 + i / 4) * 4 + 3] = limited(base + table[alpha >> (45 - 3 * i) & 7] * times);
}

void decodeDxt5(const std::uint8_t* block, std::uint8_t* rgba) {
    const int a0 = block[0], a1 = block[1];
    int alpha[8] = {a0, a1, 0, 0, 0, 0, 0, 255};
    const int steps = a0 > a1 ? 7 : 5;
    for (int i = 1; i < steps; ++i) alpha[i + 1] = ((steps - i) * a0 + i * a1) / steps;
    std::uint64_t alphas = 0;
    for (int i = 7; i >= 2; --i) alphas = alphas << 8 | block[i];

    int colours[4][3];
    for (int k = 0; k < 2; ++k) {
        const int v = block[8 + 2 * k] | block[9 + 2 * k] << 8, r = v >> 11, g = v >> 5 & 63, b = v & 31;
        colours[k][0] = r << 3 | r >> 2, colours[k][1] = g << 2 | g >> 4, colours[k][2] = b << 3 | b >> 2;
    }
    for (int c = 0; c < 3; ++c) {
        colours[2][c] = (2 * colours[0][c] + colours[1][c]) / 3;
        colours[3][c] = (colours[0][c] + 2 * colours[1][c]) / 3;
    }
    for (int i = 0; i < 16; ++i) {
        const int k = block[12 + i / 4] >> (i % 4 * 2) & 3;
        for (int c = 0; c < 3; ++c) rgba[i * 4 + c] = std::uint8_t(colours[k][c]);
        rgba[i * 4 + 3] = std::uint8_t(alpha[alphas >> (3 * i) & 7]);
    }
}

}  // namespace korvadia::art
