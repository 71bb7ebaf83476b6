#include "Color.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace korvadia::art {

bool findColor(std::string_view name, Color& color) {
    static constexpr std::pair<std::string_view, Color> all[] = {
        {"black", black},
        {"white", hex(0xfff8ea)},
        {"glaze", glaze},
        {"clay", clay},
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
