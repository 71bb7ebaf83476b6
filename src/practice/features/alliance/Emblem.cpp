/*
 * Draws coats of arms and portraits as PNG files from nothing but an id, so the same id gives the
 * same picture and none has to be stored. emblemOf and portraitOf pick colours and shapes by
 * remainders of the id and hand pngOf a function that says which colour a point has. drawn asks
 * this function for four points of each pixel, packed compresses the result, and chunk wraps it in
 * the form that PNG wants.
 */
#include "practice/features/alliance/Emblem.h"

#include <zlib.h>

#include <cmath>
#include <functional>
#include <iterator>

namespace korvadia::practice {
namespace {

struct Color {
    int red, green, blue;
};
// The lengths of these lists matter. With 6 fields, 7 charges and 2 metals that change every
// second id, 84 alliances in a row differ. The portraits use the fields as well, for the cloak.
constexpr Color fields[] = {{142, 35, 41}, {28, 63, 110}, {38, 92, 58}, {92, 48, 107}, {170, 92, 28}, {40, 44, 52}},
                metals[] = {{233, 210, 150}, {208, 212, 218}}, rim{190, 148, 66},
                grounds[] = {{199, 112, 62}, {214, 170, 104}, {171, 92, 58}, {226, 200, 152}, {122, 140, 116}},
                figure{38, 28, 26};

// Each function says whether a figure covers a point of the shield. x goes from -1 to 1, y from 0 to 1.2.
constexpr bool (*charges[])(double x, double y) = {
    [](double x, double) { return x < 0; },
    [](double, double y) { return std::abs(y - 0.5) < 0.18; },
    [](double x, double y) { return std::abs(y - 0.35 - std::abs(x) * 0.6) < 0.15; },
    [](double x, double y) { return std::abs(x) < 0.17 || std::abs(y - 0.45) < 0.17; },
    [](double x, double y) { return std::hypot(x, y - 0.5) < 0.42; },
    [](double x, double y) { return std::abs(y - 0.55 - x * 0.6) < 0.2; },
    [](double x, double) { return std::abs(x) < 0.3; },
};

bool isOnShield(double x, double y) {
    // The sides are straight down to 0.45; below, half an ellipse closes the shield at 1.2. At y =
    // 0.9 `below` is 0.6, which leaves a half width of 0.8. Checking `below` first keeps the root
    // from a negative number.
    const double below = std::max(0.0, (y - 0.45) / 0.75);
    return y >= 0 && below < 1 && std::abs(x) < std::sqrt(1 - below * below);
}

// `isHead` draws a head from the side, as on a vase, and `attires` what the head wears. 0 is the middle.
bool isHead(double x, double y) {
    // The head looks to the right and y grows downwards. The nose reaches 0.36 at its top and 0.51
    // at its lower end.
    const bool isNose = x > 0 && x < 0.36 + (y + 0.25) * 0.5 && y > -0.25 && y < 0.05;
    const bool isNeck = std::abs(x + 0.05) < 0.17 && y > 0 && y < 0.8;
    return isNose || isNeck || std::hypot(x / 0.38, (y + 0.15) / 0.45) < 1;
}
// Negative x is behind the head. In turn: a disc behind it, an ellipse below the face, a part of a
// ring around the head, and a block down the back.
constexpr bool (*attires[])(double x, double y) = {
    [](double x, double y) { return std::hypot(x + 0.46, y + 0.12) < 0.18; },
    [](double x, double y) { return std::hypot((x - 0.14) / 0.2, (y - 0.3) / 0.3) < 1; },
    [](double x, double y) { return std::abs(std::hypot(x, y + 0.12) - 0.62) < 0.08 && x + y < 0.05 && x - y < 0.75; },
    [](double x, double y) { return x < 0 && x > -0.42 && y > -0.2 && y < 0.6; },
};

// The colour at a point; null: transparent.
using Look = std::function<const Color*(double x, double y)>;

// Draws a picture. It looks at four points for each pixel, which makes smooth edges. The shorter side has the length 2.
std::string drawn(unsigned width, unsigned height, const Look& look) {
    // For 200 by 240 pixels this is 100, so x goes from -1 to 1 and y from -1.2 to 1.2.
    const double unit = std::min(width, height) / 2.0;
    std::string pixels;
    for (unsigned row = 0; row < height; ++row) {
        pixels += '\0';  // the row has no filter
        for (unsigned column = 0; column < width; ++column) {
            int red = 0, green = 0, blue = 0, points = 0;
            for (const int part : {0, 1, 2, 3}) {
                const Color* color = look((column + 0.25 + 0.5 * (part % 2) - width / 2.0) / unit,
                                          (row + 0.25 + 0.5 * (part / 2) - height / 2.0) / unit);
                if (!color) continue;
                ++points;
                red += color->red;
                green += color->green;
                blue += color->blue;
            }
            // The colour is the mean of the covered points only, so edges fade without getting
            // darker. The 1 avoids a division by zero where no point is covered. Three points of
            // four give an opacity of 191.
            const int all = std::max(1, points);
            for (const int value : {red / all, green / all, blue / all, points * 255 / 4}) pixels += char(value);
        }
    }
    return pixels;
}

std::string bigEndian(std::size_t number) {
    std::string bytes;
    for (const int shift : {24, 16, 8, 0}) bytes += char(number >> shift);
    return bytes;
}

std::string chunk(const std::string& name, const std::string& data) {
    // The checksum covers the name and the data, but the length counts the data alone.
    const std::string named = name + data;
    const auto* bytes = reinterpret_cast<const Bytef*>(named.data());
    return bigEndian(data.size()) + named + bigEndian(crc32(0, bytes, uInt(named.size())));
}

std::string packed(const std::string& data) {
    // compress reads the room from `size` and writes the real length back, to which the result is
    // then cut.
    uLongf size = compressBound(data.size());
    std::string result(size, '\0');
    compress(reinterpret_cast<Bytef*>(result.data()), &size, reinterpret_cast<const Bytef*>(data.data()), data.size());
    result.resize(size);
    return result;
}

std::string pngOf(unsigned width, unsigned height, const Look& look) {
    const std::string kind{8, 6, 0, 0, 0};  // 8 bits for each colour, with transparency
    return "\x89PNG\r\n\x1a\n" + chunk("IHDR", bigEndian(width) + bigEndian(height) + kind) +
           chunk("IDAT", packed(drawn(width, height, look))) + chunk("IEND", "");
}

}  // namespace

std::string emblemOf(Id alliance) {
    const auto number = std::size_t(alliance);
    const Color &field = fields[number % std::size(fields)], &metal = metals[number / 2 % std::size(metals)];
    const auto charge = charges[number % std::size(charges)];
    return pngOf(200, 240, [&](double x, double fromMiddle) -> const Color* {
        // Brings -1.2 to 1.2 down to the 0 to 1.2 of the shield. This fits only the proportions of
        // 200 by 240.
        const double y = (fromMiddle + 1.2) / 2;
        if (!isOnShield(x, y)) return nullptr;
        // Asks whether the point would lie on a shield of nine tenths the size around (0, 0.55).
        // What lies only on the big one is rim, so the charge never covers it.
        const bool isInside = isOnShield(x / 0.9, (y - 0.55) / 0.9 + 0.55);
        return !isInside ? &rim : charge(x, y) ? &metal : &field;
    });
}

std::string portraitOf(Id player) {
    constexpr unsigned sizes[][2] = {{160, 160}, {260, 170}, {130, 210}};
    const auto number = std::size_t(player);
    const Color &ground = grounds[number % std::size(grounds)], &cloak = fields[number % std::size(fields)];
    const auto wears = attires[number % std::size(attires)];
    const auto [width, height] = sizes[number % std::size(sizes)];
    return pngOf(width, height, [&](double x, double y) {
        // The first match wins. The eye has the colour of the ground and must come before the
        // head, or it would vanish in it.
        if (std::hypot((x - 0.14) / 0.09, (y + 0.2) / 0.04) < 1) return &ground;
        // The shoulders are an ellipse from y = 0.5 on. Below 1 the cloak goes straight down,
        // which the tall format needs, as it reaches beyond 1.6.
        if (std::hypot(x / 0.8, std::min(0.0, y - 1) / 0.5) < 1) return &cloak;
        return isHead(x, y) || wears(x, y) ? &figure : &ground;
    });
}

}  // namespace korvadia::practice
