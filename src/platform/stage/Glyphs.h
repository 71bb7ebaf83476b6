#pragma once

#include <cstdint>
#include <vector>

typedef struct _PangoFont PangoFont;

namespace korvadia {

// A drawn letter: how much of each pixel it covers or, for emojis, a coloured picture.
struct Glyph {
    int left = 0, top = 0;  // the picture's corner: to the right of the pen's whole pixel, and below the baseline
    int width = 0, height = 0;
    std::vector<std::uint8_t> coverage;
    std::vector<std::uint32_t> picture;  // RGBA in the order of its bytes, multiplied by alpha
    bool isEmpty() const { return width == 0 || height == 0; }
};

// Letters that have been drawn before, each at four places within a pixel, so that their distances stay true.
class Glyphs {
public:
    static constexpr int places = 4;
    // Good until forgetSome() is called.
    static const Glyph& get(PangoFont* font, std::uint32_t glyph, int place, double scale);
    static void forgetSome();  // frees all letters if they take very much memory; called before each drawing of a text
};

}  // namespace korvadia
