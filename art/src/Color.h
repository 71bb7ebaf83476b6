#pragma once

#include <string_view>

namespace korvadia::art {

struct Color {
    double r = 0, g = 0, b = 0, a = 1;

    constexpr Color with_alpha(double alpha) const { return {r, g, b, a * alpha}; }
    bool operator==(const Color&) const = default;
};

constexpr Color hex(unsigned rgb) { return {(rgb >> 16 & 255) / 255.0, (rgb >> 8 & 255) / 255.0, (rgb & 255) / 255.0}; }
constexpr Color mix(Color a, Color b, double t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

inline constexpr Color black{0, 0, 0}, white{1, 1, 1};
inline constexpr Color glaze = hex(0x1e1512), glazeLight = hex(0x3a2a24);
inline constexpr Color clay = hex(0xc9713a), clayLight = hex(0xe79a5c), clayDark = hex(0x8e4520);
inline constexpr Color clayBright = hex(0xe28f4c);  // the ground of figures, and what their incisions lay bare
inline constexpr Color bone = hex(0xf2e3c6), gold = hex(0xe2b04a), sea = hex(0x2b4a57);
inline constexpr Color wine = hex(0x8f2f1e), laurel = hex(0x5f7a3a);

constexpr Color lighter(Color c, double t) { return mix(c, {1, 0.95, 0.84, c.a}, t); }
constexpr Color darker(Color c, double t) { return mix(c, {0.07, 0.04, 0.03, c.a}, t); }

constexpr bool isLight(Color c) { return c.r * 0.3 + c.g * 0.59 + c.b * 0.11 > 0.5; }

// What the kiln makes of a colour: bone of whites, wine of reds and purples, gold of yellows, glaze of all others.
Color fired(Color color);
// The same for a whole sign, which in gold would sink into the clay.
inline Color figured(Color color) { return fired(color) == gold ? glaze : fired(color); }
// The nearest of the few colours that things are painted in.
Color toned(Color color);

// A colour by its word in the recipes; false when there is none of that name.
bool findColor(std::string_view name, Color& color);

}  // namespace korvadia::art
