/*
 * Offers helpers that put markup into colour, bold or tags of the caller's choice. Each takes
 * markup and returns new markup, so calls can be nested, as in bold text within a coloured one.
 * The named colours all go through toFontColor and differ only in the number they pass.
 */
#pragma once

#include <string>
#include <string_view>

#include "stage/Markup.h"

namespace korvadia {

class Pattern;

// Writes markup, for texts that show it.
struct StringHelper {
    // The colour is written as 0xRRGGBB.
    static Markup toFontColor(const Markup& text, int color);
    static Markup toBold(const Markup& text);
    // The pattern runs over the markup's source, so it can match within tags too. The default of
    // -1 becomes the largest size, which means no practical limit.
    static Markup wrapSubstringsWith(const Markup& text, const Pattern& pattern, std::string_view opening,
                                     std::string_view closing, std::size_t most = -1);  // in tags, say

    static Markup toFontColorWhite(const Markup& text) { return toFontColor(text, 0xFFFFFF); }
    static Markup toFontColorBeige(const Markup& text) { return toFontColor(text, 0xFFE4AC); }
    static Markup toFontColorYellow(const Markup& text) { return toFontColor(text, 0xFFCC64); }
    static Markup toFontColorRed(const Markup& text) { return toFontColor(text, 0xFF0000); }
    static Markup toFontColorBrightRed(const Markup& text) { return toFontColor(text, 0xFF5959); }
    static Markup toFontColorGreen(const Markup& text) { return toFontColor(text, 0x28FF00); }
    static Markup toFontColorLightGreen(const Markup& text) { return toFontColor(text, 0xC0F44C); }
    static Markup toFontColorGreenUpgrade(const Markup& text) { return toFontColor(text, 0x78BE4A); }
    static Markup toFontColorOrange(const Markup& text) { return toFontColor(text, 0xFF8114); }
    static Markup toFontColorBlue(const Markup& text) { return toFontColor(text, 0x2BDAFF); }
    static Markup toFontColorBrown(const Markup& text) { return toFontColor(text, 0x6B431A); }
    static Markup toFontColorBrownAdornment(const Markup& text) { return toFontColor(text, 0x9C6F2E); }
};

}  // namespace korvadia
