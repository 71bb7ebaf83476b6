/*
 * Turns design sizes into pixels for one density and gives the gallery a shared look to ask.
 * current(), and with it the free px() and pictures(), dereferences _current, so a Look must have
 * been put there first.
 */
#pragma once

#include "Pictures.h"
#include "controls/Layout.h"
#include "controls/TextRenderer.h"
#include "controls/Theme.h"

namespace korvadia {

// The game's colours.
namespace paint {
inline constexpr Color glaze = 0x1e1512, clay = 0xc9713a, rust = 0x8e4520, bone = 0xf2e3c6, gold = 0xe2b04a,
                       sea = 0x2b4a57, wine = 0x8f2f1e, laurel = 0x5f7a3a;
}

// How the gallery looks: sizes, letters and the theme, for one density.
class Look {
public:
    Look(const std::string& assets, const std::string& density, double scale);

    static Look& current() { return *_current; }
    // Rounds up to whole pixels: at a scale of 1.5, a design size of 3 gives 4.5 and becomes 5.
    double px(double design) const { return std::ceil(design * _scale); }
    Ref<const TextFormat> text(const char* font, double size, Color color, bool isBold = false,
                               TextAlign align = TextAlign::left) const;
    void applyTo(Theme& theme) const;

    Pictures pictures;

private:
    double _scale;
    static inline Look* _current = nullptr;
};

inline double px(double design) { return Look::current().px(design); }
inline Pictures& pictures() { return Look::current().pictures; }

}  // namespace korvadia
