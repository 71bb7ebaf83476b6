#pragma once

#include <string>
#include <string_view>

#include "stage/Markup.h"

namespace korvadia {

class Pattern;

// Markup for the texts that show it.
struct StringHelper {
    static Markup toFontColor(const Markup& text, int color);
    static Markup toBold(const Markup& text);

    static Markup toFontColorWhite(const Markup& text) { return toFontColor(text, 0xFFFFFF); }
    static Markup toFontColorBeige(const Markup& text) { return toFontColor(text, 0xFFE4AC); }
    static Markup toFontColorYellow(const Markup& text) { return toFontColor(text, 0xFFCC64); }
    static Markup toFontColorBrightRed(const Markup& text) { return toFontColor(text, 0xFF5959); }
    static Markup toFontColorGreenUpgrade(const Markup& text) { return toFontColor(text, 0x78BE4A); }
    static Markup toFontColorBrown(const Markup& text) { return toFontColor(text, 0x6B431A); }
};

}  // namespace korvadia
