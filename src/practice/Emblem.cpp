/*
 * Paints an alliance's shield and wraps it up as a PNG image in memory. The id alone picks the
 * colors and the charge, so an alliance has the same emblem each time. The pixels are drawn row by
 * row, compressed with zlib and put into chunks with length and checksum.
 */
#include "practice/Emblem.h"

#include <zlib.h>

#include <cmath>
#include <iterator>

namespace korvadia::practice {
namespace {

constexpr unsigned width = 200, height = 240;

struct Color {
    int red, green, blue;
};
constexpr Color fields[] = {{142, 35, 41}, {28, 63, 110}, {38, 92, 58}, {92, 48, 107}, {170, 92, 28}, {40, 44, 52}},
                metals[] = {{233, 210, 150}, {208, 212, 218}}, rim{190, 148, 66};

// Where the charge covers the field. x goes from -1 to 1, y from 0 to 1.2.
constexpr bool (*charges[])(double x, double y) = {
    [](double x, double) { return x < 0; },
    [](double, double y) { return std::abs(y - 0.5) < 0.18; },
    [](double x, double y) { return std::abs(y - 0.35 - std::abs(x) * 0.6) < 0.15; },
    [](double x, double y) { return std::abs(x) < 0.17 || std::abs(y - 0.45) < 0.17; },
    [](double x, double y) { return std::hypot(x, y - 0.5) < 0.42; },
    [](double x, double y) { return std::abs(y - 0.55 - x * 0.6) < 0.2; },
    [](double x, double) { return std::abs(x) < 0.3; },
};

// The sides are straight down to y = 0.45, then close in an ellipse that ends at 1.2. At y = 0.9,
// below is 0.6 and the half width 0.8.
bool isOnShield(double x, double y) {
    const double below = std::max(0.0, (y - 0.45) / 0.75);
    return y >= 0 && below < 1 && std::abs(x) < std::sqrt(1 - below * below);
}

// Four times as many points as pixels make smooth edges.
std::string drawn(Id alliance) {
    const auto number = std::size_t(alliance);
    // Id 9 gets field 3, metal 0 (9 / 2 = 4, an even number) and charge 2. The combinations repeat
    // after 84 ids.
    const Color field = fields[number % std::size(fields)], metal = metals[number / 2 % std::size(metals)];
    const auto charge = charges[number % std::size(charges)];
    std::string pixels;
    for (unsigned row = 0; row < height; ++row) {
        pixels += '\0';  // as it is, without a filter
        for (unsigned column = 0; column < width; ++column) {
            int red = 0, green = 0, blue = 0, points = 0;
            for (const int part : {0, 1, 2, 3}) {
                const double x = (column + 0.25 + 0.5 * (part % 2)) / (width / 2.0) - 1;
                // Divided by the width, not the height, so that y reaches 240 / 200 = 1.2.
                const double y = (row + 0.25 + 0.5 * (part / 2)) / (width / 1.0);
                if (!isOnShield(x, y)) continue;
                // Tests the point against a shield shrunk to nine tenths around y = 0.55; what
                // lies only on the full shield is rim.
                const bool isInside = isOnShield(x / 0.9, (y - 0.55) / 0.9 + 0.55);
                const Color color = !isInside ? rim : charge(x, y) ? metal : field;
                ++points;
                red += color.red;
                green += color.green;
                blue += color.blue;
            }
            // The color is the mean of the covered points alone, and alpha tells how many there
            // were: two of four give 127. The 1 prevents a division by zero outside the shield.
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
    const std::string named = name + data;
    const auto* bytes = reinterpret_cast<const Bytef*>(named.data());
    // PNG counts only the data in the length, but the checksum covers the name too.
    return bigEndian(data.size()) + named + bigEndian(crc32(0, bytes, uInt(named.size())));
}

std::string packed(const std::string& data) {
    // First the largest size the result can have; compress then sets it to the real one, to which
    // the string is cut.
    uLongf size = compressBound(data.size());
    std::string result(size, '\0');
    compress(reinterpret_cast<Bytef*>(result.data()), &size, reinterpret_cast<const Bytef*>(data.data()), data.size());
    result.resize(size);
    return result;
}

}  // namespace

std::string emblemOf(Id alliance) {
    // As a literal, this string would end at the first zero byte.
    const std::string kind{8, 6, 0, 0, 0};  // 8 bits, with transparency
    return "\x89PNG\r\n\x1a\n" + chunk("IHDR", bigEndian(width) + bigEndian(height) + kind) +
           chunk("IDAT", packed(drawn(alliance))) + chunk("IEND", "");
}

}  // namespace korvadia::practice
