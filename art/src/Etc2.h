// Encodes 4 x 4 pixels as ETC2 RGBA8 (16 bytes: EAC alpha, then ETC2 colour).
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace korvadia::etc2 {

struct Pixels {  // column by column, as the format counts them
    float rgb[16][3];
    float weight[16];
    int alpha[16];
};

inline constexpr int modifiers[8][2] = {{2, 8}, {5, 17}, {9, 29}, {13, 42}, {18, 60}, {24, 80}, {33, 106}, {47, 183}};
inline constexpr int distances[8] = {3, 6, 11, 16, 23, 32, 41, 64};
inline constexpr int alphaTables[16][8] = {
    {-3, -6, -9, -15, 2, 5, 8, 14}, {-3, -7, -10, -13, 2, 6, 9, 12}, {-2, -5, -8, -13, 1, 4, 7, 12},
    {-2, -4, -6, -13, 1, 3, 5, 12}, {-3, -6, -8, -12, 2, 5, 7, 11},  {-3, -7, -9, -11, 2, 6, 8, 10},
    {-4, -7, -8, -11, 3, 6, 7, 10}, {-3, -5, -8, -11, 2, 4, 7, 10},  {-2, -6, -8, -10, 1, 5, 7, 9},
    {-2, -5, -8, -10, 1, 4, 7, 9},  {-2, -4, -8, -10, 1, 3, 7, 9},   {-2, -5, -7, -10, 1, 4, 6, 9},
    {-3, -4, -7, -10, 2, 3, 6, 9},  {-1, -2, -3, -10, 0, 1, 2, 9},   {-4, -6, -8, -9, 3, 5, 7, 8},
    {-3, -5, -7, -9, 2, 4, 6, 8}};

using Four = float __attribute__((vector_size(16)));  // reckoned with in one instruction

struct Best {
    float error = 1e30f;
    std::uint64_t bits = 0;
    void offer(float e, std::uint64_t b) {
        if (e < error) error = e, bits = b;
    }
};
inline float clamp255(float v) { return std::clamp(v, 0.f, 255.f); }
inline int expand4(int v) { return v * 17; }
inline int expand5(int v) { return v << 3 | v >> 2; }

// Picks each pixel's nearest of four colours.
inline float choose(const Pixels& p, const int* which, int count, const Four* paint, std::uint32_t& index) {
    float sum = 0;
    for (int n = 0; n < count; ++n) {
        const int i = which[n];
        float least = 1e30f;
        int at = 0;
        for (int k = 0; k < 4; ++k) {
            const float r = p.rgb[i][0] - paint[k][0], g = p.rgb[i][1] - paint[k][1], b = p.rgb[i][2] - paint[k][2];
            const float e = r * r + g * g + b * b;
            if (e < least) least = e, at = k;
        }
        index |= std::uint32_t(at & 1) << i | std::uint32_t(at >> 1) << (i + 16);
        sum += least * p.weight[i];
    }
    return sum;
}

struct Half {
    float error = 1e30f;
    int table = 0;
    std::uint32_t index = 0;
};
struct HalfPixels {
    HalfPixels(const Pixels& p, const int* which) : all(p), which(which) {
        for (int n = 0; n < 8; ++n) {
            for (int c = 0; c < 3; ++c) rgb[n / 4][c][n % 4] = p.rgb[which[n]][c];
            weight[n / 4][n % 4] = p.weight[which[n]];
        }
    }
    const Pixels& all;
    const int* which;
    Four rgb[2][3], weight[2];
};
inline void paintHalf(const int* base, int table, Four* paint) {
    const Four middle = {float(base[0]), float(base[1]), float(base[2])}, black{}, white = black + 255;
    for (int k = 0; k < 4; ++k) {
        const float lighter = k < 2 ? modifiers[table][k] : -modifiers[table][k - 2];
        const Four shade = middle + lighter;
        paint[k] = shade < black ? black : shade > white ? white : shade;
    }
}
// Whole only if it comes below the limit. Much of the art's time is spent here.
inline Half fitHalf(const HalfPixels& p, const int* base, float limit = 1e30f) {
    Half best{limit};
    Four paint[4];
    for (int t = 0; t < 8; ++t) {
        paintHalf(base, t, paint);
        float sum = 0;
        for (int half = 0; half < 2 && sum < best.error; ++half) {
            Four least = {1e30f, 1e30f, 1e30f, 1e30f};
            for (const auto& colour : paint) {
                const Four r = p.rgb[half][0] - colour[0], g = p.rgb[half][1] - colour[1],
                           b = p.rgb[half][2] - colour[2];
                const Four e = r * r + g * g + b * b;
                least = e < least ? e : least;
            }
            least *= p.weight[half];
            for (int n = 0; n < 4; ++n) sum += least[n];
        }
        if (sum < best.error) best.error = sum, best.table = t;
    }
    if (best.error == limit) return best;
    paintHalf(base, best.table, paint);
    choose(p.all, p.which, 8, paint, best.index);
    return best;
}

inline void halves(const Pixels& p, Best& best) {
    static constexpr int parts[2][2][8] = {{{0, 1, 2, 3, 4, 5, 6, 7}, {8, 9, 10, 11, 12, 13, 14, 15}},
                                           {{0, 1, 4, 5, 8, 9, 12, 13}, {2, 3, 6, 7, 10, 11, 14, 15}}};
    for (int flip = 0; flip < 2; ++flip) {
        const HalfPixels sides[2] = {{p, parts[flip][0]}, {p, parts[flip][1]}};
        float mean[2][3] = {};
        for (int h = 0; h < 2; ++h) {
            float w = 1e-6f;
            for (int i : parts[flip][h]) {
                w += p.weight[i];
                for (int c = 0; c < 3; ++c) mean[h][c] += p.rgb[i][c] * p.weight[i];
            }
            for (int c = 0; c < 3; ++c) mean[h][c] /= w;
        }
        for (int round = 0; round < 2; ++round) {
            int q[2][3], base[2][3];
            bool near = true;
            for (int h = 0; h < 2; ++h)
                for (int c = 0; c < 3; ++c) q[h][c] = std::clamp(int(mean[h][c] * 31 / 255 + .5f), 0, 31);
            for (int c = 0; c < 3; ++c) near = near && q[1][c] - q[0][c] >= -4 && q[1][c] - q[0][c] <= 3;
            if (!near)
                for (int h = 0; h < 2; ++h)
                    for (int c = 0; c < 3; ++c) q[h][c] = std::clamp(int(mean[h][c] * 15 / 255 + .5f), 0, 15);
            auto widen = [&](const int* from, int* to) {
                for (int c = 0; c < 3; ++c) to[c] = near ? expand5(from[c]) : expand4(from[c]);
            };
            for (int h = 0; h < 2; ++h) widen(q[h], base[h]);
            Half fits[2] = {fitHalf(sides[0], base[0]), fitHalf(sides[1], base[1])};
            if (round)  // small steps downhill
                for (int h = 0; h < 2; ++h)
                    for (int c = 0; c < 3; ++c)
                        for (int step : {-1, 1}) {
                            int next[3] = {q[h][0], q[h][1], q[h][2]}, wide[3];
                            next[c] += step;
                            const int gap = h ? next[c] - q[0][c] : q[1][c] - next[c];
                            if (next[c] < 0 || next[c] > (near ? 31 : 15) || (near && (gap < -4 || gap > 3))) continue;
                            widen(next, wide);
                            if (const Half fit = fitHalf(sides[h], wide, fits[h].error); fit.error < fits[h].error) {
                                fits[h] = fit;
                                q[h][c] = next[c];
                            }
                        }
            const auto& [a, b] = fits;
            std::uint64_t head = near ? 1ull << 33 : 0;
            for (int c = 0; c < 3; ++c)
                if (near)
                    head |= std::uint64_t(q[0][c] << 3 | ((q[1][c] - q[0][c]) & 7)) << (56 - 8 * c);
                else
                    head |= std::uint64_t(q[0][c] << 4 | q[1][c]) << (56 - 8 * c);
            best.offer(a.error + b.error, head | std::uint64_t(a.table) << 37 | std::uint64_t(b.table) << 34 |
                                              std::uint64_t(flip) << 32 | a.index | b.index);
            if (round || a.error + b.error < 50) break;
            for (int h = 0; h < 2; ++h) {  // the mean of what the modifiers leave is a better base
                const Half& half = h ? b : a;
                float w = 1e-6f, sum[3] = {};
                for (int i : parts[flip][h]) {
                    const int k = (half.index >> i & 1) | (half.index >> (i + 16) & 1) << 1;
                    const float m = k & 2 ? -modifiers[half.table][k & 1] : modifiers[half.table][k & 1];
                    w += p.weight[i];
                    for (int c = 0; c < 3; ++c) sum[c] += clamp255(p.rgb[i][c] - m) * p.weight[i];
                }
                for (int c = 0; c < 3; ++c) mean[h][c] = sum[c] / w;
            }
        }
    }
}

// Two colours apart from each other: what an outline needs.
inline void twoColours(const Pixels& p, Best& best) {
    float centre[2][3];
    int far0 = 0, far1 = 0;
    float most = -1;
    for (int i = 0; i < 16; ++i)
        for (int j = i + 1; j < 16; ++j) {
            float d = 0;
            for (int c = 0; c < 3; ++c) d += (p.rgb[i][c] - p.rgb[j][c]) * (p.rgb[i][c] - p.rgb[j][c]);
            d *= std::min(p.weight[i], p.weight[j]);
            if (d > most) most = d, far0 = i, far1 = j;
        }
    std::copy_n(p.rgb[far0], 3, centre[0]);
    std::copy_n(p.rgb[far1], 3, centre[1]);
    for (int round = 0; round < 3; ++round) {
        float sum[2][3] = {}, w[2] = {1e-6f, 1e-6f};
        for (int i = 0; i < 16; ++i) {
            float d[2] = {};
            for (int h = 0; h < 2; ++h)
                for (int c = 0; c < 3; ++c) d[h] += (p.rgb[i][c] - centre[h][c]) * (p.rgb[i][c] - centre[h][c]);
            const int h = d[1] < d[0];
            w[h] += p.weight[i];
            for (int c = 0; c < 3; ++c) sum[h][c] += p.rgb[i][c] * p.weight[i];
        }
        for (int h = 0; h < 2; ++h)
            if (w[h] > 1e-3f)
                for (int c = 0; c < 3; ++c) centre[h][c] = sum[h][c] / w[h];
    }
    static constexpr int all[16] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
    int q[2][3];
    for (int h = 0; h < 2; ++h)
        for (int c = 0; c < 3; ++c) q[h][c] = std::clamp(int(centre[h][c] * 15 / 255 + .5f), 0, 15);
    for (int swap = 0; swap < 2; ++swap) {  // T: one plain colour, three shades of the other
        const int *one = q[swap], *other = q[1 - swap];
        for (int d = 0; d < 8; ++d) {
            Four paint[4];
            for (int c = 0; c < 3; ++c) {
                paint[0][c] = expand4(one[c]);
                paint[2][c] = expand4(other[c]);
                paint[1][c] = clamp255(paint[2][c] + distances[d]);
                paint[3][c] = clamp255(paint[2][c] - distances[d]);
            }
            std::uint32_t index = 0;
            const float e = choose(p, all, 16, paint, index);
            if (e >= best.error) continue;
            std::uint64_t b =
                std::uint64_t(one[0] >> 2) << 59 | std::uint64_t(one[0] & 3) << 56 | std::uint64_t(one[1]) << 52 |
                std::uint64_t(one[2]) << 48 | std::uint64_t(other[0]) << 44 | std::uint64_t(other[1]) << 40 |
                std::uint64_t(other[2]) << 36 | std::uint64_t(d >> 1) << 34 | 1ull << 33 | std::uint64_t(d & 1) << 32;
            const int r = one[0] >> 2, dr = one[0] & 3;  // red has to overflow: bits 63..61 and 58 are free for it
            b |= r + dr >= 4 ? 7ull << 61 : 1ull << 58;
            best.offer(e, b | index);
        }
    }
    for (int d = 0; d < 8; ++d) {  // H: two shades of each
        const int v0 = q[0][0] << 8 | q[0][1] << 4 | q[0][2], v1 = q[1][0] << 8 | q[1][1] << 4 | q[1][2];
        const bool order = (d & 1) == (v0 >= v1);  // the lowest bit of the distance is told by the order
        const int *one = q[order ? 0 : 1], *other = q[order ? 1 : 0];
        if (v0 == v1 && !(d & 1)) continue;
        Four paint[4];
        for (int c = 0; c < 3; ++c) {
            paint[0][c] = clamp255(expand4(one[c]) + distances[d]);
            paint[1][c] = clamp255(expand4(one[c]) - distances[d]);
            paint[2][c] = clamp255(expand4(other[c]) + distances[d]);
            paint[3][c] = clamp255(expand4(other[c]) - distances[d]);
        }
        std::uint32_t index = 0;
        const float e = choose(p, all, 16, paint, index);
        if (e >= best.error) continue;
        std::uint64_t b = std::uint64_t(one[0]) << 59 | std::uint64_t(one[1] >> 1) << 56 |
                          std::uint64_t(one[1] & 1) << 52 | std::uint64_t(one[2] >> 3) << 51 |
                          std::uint64_t(one[2] & 7) << 47 | std::uint64_t(other[0]) << 43 |
                          std::uint64_t(other[1]) << 39 | std::uint64_t(other[2]) << 35 | std::uint64_t(d >> 2) << 34 |
                          1ull << 33 | std::uint64_t(d >> 1 & 1) << 32;
        // red must not overflow, green has to: bits 63 and 55..53, 50 are free for it
        const int r = int(b >> 59 & 15), dr = int(b >> 56 & 7);
        const int sdr = dr >= 4 ? dr - 8 : dr;
        if (r + sdr < 0) b |= 1ull << 63;
        const int g = int(b >> 51 & 3), dg = int(b >> 48 & 3);
        b |= g + dg >= 4 ? 7ull << 53 : 1ull << 50;
        best.offer(e, b | index);
    }
}

// A colour gradient over the whole block.
inline void planar(const Pixels& p, Best& best) {
    static constexpr float back[3] = {63 / 255.f, 127 / 255.f, 63 / 255.f};
    int q[3][3];
    float full[3][3];
    for (int c = 0; c < 3; ++c) {
        float mean = 0, sx = 0, sy = 0;
        for (int i = 0; i < 16; ++i) {
            mean += p.rgb[i][c] / 16;
            sx += p.rgb[i][c] * ((i >> 2) - 1.5f) / 20;
            sy += p.rgb[i][c] * ((i & 3) - 1.5f) / 20;
        }
        const float o = mean - 1.5f * (sx + sy), v[3] = {o, o + 4 * sx, o + 4 * sy};
        for (int k = 0; k < 3; ++k) {
            q[k][c] = int(clamp255(v[k]) * back[c] + .5f);
            full[k][c] = c == 1 ? q[k][c] << 1 | q[k][c] >> 6 : q[k][c] << 2 | q[k][c] >> 4;
        }
    }
    float e = 0;
    for (int i = 0; i < 16; ++i)
        for (int c = 0; c < 3; ++c) {
            const float v = clamp255(std::floor(
                ((i >> 2) * (full[1][c] - full[0][c]) + (i & 3) * (full[2][c] - full[0][c]) + 4 * full[0][c] + 2) / 4));
            e += (v - p.rgb[i][c]) * (v - p.rgb[i][c]) * p.weight[i];
        }
    if (e >= best.error) return;
    auto u = [](int v) { return std::uint64_t(v); };
    std::uint64_t b = u(q[0][0]) << 57 | u(q[0][1] >> 6) << 56 | u(q[0][1] & 63) << 49 | u(q[0][2] >> 5) << 48 |
                      u(q[0][2] >> 3 & 3) << 43 | u(q[0][2] & 7) << 39 | u(q[1][0] >> 1) << 34 | 1ull << 33 |
                      u(q[1][0] & 1) << 32 | u(q[1][1]) << 25 | u(q[1][2]) << 19 | u(q[2][0]) << 13 | u(q[2][1]) << 6 |
                      u(q[2][2]);
    const int r = int(b >> 59 & 15), dr = int(b >> 56 & 7), g = int(b >> 51 & 15), dg = int(b >> 48 & 7);
    if (r + (dr >= 4 ? dr - 8 : dr) < 0) b |= 1ull << 63;  // red and green must not overflow, blue has to
    if (g + (dg >= 4 ? dg - 8 : dg) < 0) b |= 1ull << 55;
    const int bl = int(b >> 43 & 3), db = int(b >> 40 & 3);
    b |= bl + db >= 4 ? 7ull << 45 : 1ull << 42;
    best.offer(e, b);
}

inline std::uint64_t colour(const Pixels& p) {
    Best best;
    halves(p, best);
    if (best.error > 20) planar(p, best);
    if (best.error > 100) twoColours(p, best);
    return best.bits;
}

inline std::uint64_t alpha(const Pixels& p) {
    const auto [lo, hi] = std::minmax_element(p.alpha, p.alpha + 16);
    if (*lo == *hi) return std::uint64_t(*lo) << 56 | 0x1Dull << 48 | 0x924924924924ull;  // all equal
    int least = 1 << 30;
    std::uint64_t bits = 0;
    for (int t = 0; t < 16; ++t) {
        const int* table = alphaTables[t];
        const int span = table[7] - table[3];
        const int middle = (*hi - *lo) / span;
        for (int m = std::max(1, middle); m <= std::min(15, middle + 1); ++m) {
            const int base = std::clamp(int(std::lround(*lo - table[3] * float(*hi - *lo) / span)), 0, 255);
            int error = 0;
            std::uint64_t index = 0;
            for (int i = 0; i < 16 && error < least; ++i) {
                int near = 1 << 30, at = 0;
                for (int k = 0; k < 8; ++k) {
                    const int d = std::clamp(base + table[k] * m, 0, 255) - p.alpha[i];
                    if (d * d < near) near = d * d, at = k;
                }
                error += near;
                index = index << 3 | std::uint64_t(at);
            }
            if (error < least)
                least = error,
                bits = std::uint64_t(base) << 56 | std::uint64_t(m) << 52 | std::uint64_t(t) << 48 | index;
        }
    }
    return bits;
}

inline void store(std::uint64_t bits, std::uint8_t* out) {
    for (int i = 0; i < 8; ++i) out[i] = std::uint8_t(bits >> (56 - 8 * i));
}

// rgba: the pixels row by row, their colours not multiplied by alpha; faint ones count less.
inline void encode(const std::uint8_t* rgba, std::uint8_t* out) {
    Pixels p;
    for (int i = 0; i < 16; ++i) {
        const std::uint8_t* s = rgba + (i & 3) * 16 + (i >> 2) * 4;
        for (int c = 0; c < 3; ++c) p.rgb[i][c] = s[c];
        p.alpha[i] = s[3];
        p.weight[i] = std::max(s[3] * s[3] / 65025.f, .0005f);
    }
    store(alpha(p), out);
    store(colour(p), out + 8);
}

}  // namespace korvadia::etc2
