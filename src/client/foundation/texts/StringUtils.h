#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// What core/Text.h lacks.
struct StringUtils {
    static std::string truncate(std::string_view text, std::size_t length);  // a longer one ends with "..."
    static bool isEmail(std::string_view text);
    static bool search(std::string_view text, std::string_view key, bool caseSensitive = true);
    static int wordCount(std::string_view text);
    static std::string repeat(std::string_view text, int times);
    static std::string unbroken(std::string_view text);  // no-break spaces in place of blanks

    static bool isWholeNumber(double value);  // within 32 bits
    // In the player's language, as all below.
    static std::string withDecimalSign(std::string number);               // "2.5" in German: "2,5"
    static std::string toRoundedString(double value, int decimalPlaces);  // without zeros at the end
    static std::string formatRatio(double left, double right);
    static std::string formatRatioWithVariablePositionOfOne(double ratio);  // 2:1, 1:1.5
    static std::string formatRatioWithOneAlwaysOnLeftSide(double ratio);    // 1 :1.5
};

}  // namespace korvadia
