#pragma once

#include <string>
#include <string_view>

namespace korvadia {

class Pattern;

// Markup for the texts that show it.
struct StringHelper {
    static std::string toFontColor(std::string_view text, int color);
    static std::string toBold(std::string_view text);
    static std::string wrapSubstringsWith(std::string_view text, const Pattern& pattern, std::string_view opening,
                                          std::string_view closing, std::size_t most = -1);

    static std::string toFontColorWhite(std::string_view text) { return toFontColor(text, 0xFFFFFF); }
    static std::string toFontColorBeige(std::string_view text) { return toFontColor(text, 0xFFE4AC); }
    static std::string toFontColorYellow(std::string_view text) { return toFontColor(text, 0xFFCC64); }
    static std::string toFontColorRed(std::string_view text) { return toFontColor(text, 0xFF0000); }
    static std::string toFontColorBrightRed(std::string_view text) { return toFontColor(text, 0xFF5959); }
    static std::string toFontColorGreen(std::string_view text) { return toFontColor(text, 0x28FF00); }
    static std::string toFontColorLightGreen(std::string_view text) { return toFontColor(text, 0xC0F44C); }
    static std::string toFontColorGreenUpgrade(std::string_view text) { return toFontColor(text, 0x78BE4A); }
    static std::string toFontColorOrange(std::string_view text) { return toFontColor(text, 0xFF8114); }
    static std::string toFontColorBlue(std::string_view text) { return toFontColor(text, 0x2BDAFF); }
    static std::string toFontColorBrown(std::string_view text) { return toFontColor(text, 0x6B431A); }
    static std::string toFontColorBrownAdornment(std::string_view text) { return toFontColor(text, 0x9C6F2E); }
};

}  // namespace korvadia
