#include "Color.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

namespace korvadia::art {

Color fired(Color c) {
    const double least = std::min({c.r, c.g, c.b});
    if (least > 0.62) return bone;
    if (c.r > 0.85 && c.g > 0.66 && c.b < 0.5) return gold;
    const bool red = c.r > 0.45 && c.g<c.r * 0.5, purple = c.b> c.g * 1.3 && c.r > c.g, pink = c.r > 0.8 && least > 0.5;
    return red || purple || pink ? wine : glaze;
}

Color toned(Color c) {
    static constexpr Color tones[] = {glaze,         clay,          clayLight,     clayDark,
                                      bone,          gold,          sea,           wine,
                                      laurel,        hex(0xc23f26), hex(0x4f87a0), hex(0x9cc6d2),
                                      hex(0xb5ac9c), hex(0x7f9f45), hex(0x7d4672), hex(0x6d675f)};
    const auto distance = [&](Color t) {
        const bool changesHue = (t.g > t.r) != (c.g > c.r);
        return std::hypot(t.r - c.r, t.g - c.g, t.b - c.b) + changesHue;
    };
    return std::ranges::min(tones, {}, distance).with_alpha(c.a);
}

bool findColor(std::string_view name, Color& color) {
    static constexpr std::pair<std::string_view, Color> all[] = {
        {"black", black},
        {"white", hex(0xfff8ea)},
        {"glaze", glaze},
        {"clay", clay},
        {"bright", clayBright},
        {"terracotta", clayLight},
        {"rust", clayDark},
        {"bone", bone},
        {"gold", gold},
        {"sea", sea},
        {"wine", wine},
        {"laurel", laurel},
        {"blue", hex(0x4f87a0)},
        {"sky", hex(0x9cc6d2)},
        {"green", hex(0x7f9f45)},
        {"red", hex(0xc23f26)},
        {"orange", hex(0xdd8630)},
        {"yellow", hex(0xf0cf6a)},
        {"purple", hex(0x7d4672)},
        {"violet", hex(0x655a96)},
        {"silver", hex(0xcfd2d2)},
        {"stone", hex(0xa49b8c)},
        {"slate", hex(0x6d675f)},
        {"wood", hex(0x9a6437)},
        {"brown", hex(0x6f4426)},
        {"bronze", hex(0xb07f3c)},
        {"pink", hex(0xd99a8b)},
    };
    const auto found = std::ranges::find(all, name, &std::pair<std::string_view, Color>::first);
    if (found == std::end(all)) return false;
    color = found->second;
    return true;
}

}  // namespace korvadia::art
