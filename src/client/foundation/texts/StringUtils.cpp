/*
 * Holds helpers for plain text and for numbers shown to the player. The number helpers build on
 * each other: ratios are made of rounded numbers, and those get their decimal sign from the
 * catalogue. What they return therefore depends on the language active at the time of the call.
 */
#include "foundation/texts/StringUtils.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>

#include "core/Number.h"
#include "core/Text.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
constexpr std::string_view domainSigns = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-";
constexpr std::string_view nameSigns = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789._%+-";

bool consistsOf(std::string_view text, std::string_view signs) {
    return !text.empty() && text.find_first_not_of(signs) == text.npos;
}

}  // namespace

std::string StringUtils::truncate(std::string_view text, std::size_t length) {
    if (textLength(text) <= length) return std::string(text);
    // Blanks at the cut are dropped before the dots: "Hello world" cut to 6 letters gives
    // "Hello...". The dots come on top of the length.
    std::string kept = textPart(text, 0, length);
    while (!kept.empty() && trimmed(kept.substr(kept.size() - 1)).empty()) kept.pop_back();
    return kept + "...";
}

bool StringUtils::isEmail(std::string_view text) {
    constexpr std::size_t longestTopLevelDomain = 63;
    // The name ends at the first at sign and the top-level domain starts after the last dot. A
    // second at sign fails, as the domain's signs don't include it.
    const auto at = text.find('@');
    const auto dot = text.rfind('.');
    if (at == text.npos || dot == text.npos || dot < at) return false;
    const auto topLevel = text.substr(dot + 1);
    return consistsOf(text.substr(0, at), nameSigns) && consistsOf(text.substr(at + 1, dot - at - 1), domainSigns) &&
           consistsOf(topLevel, letters) && topLevel.size() >= 2 && topLevel.size() <= longestTopLevelDomain;
}

bool StringUtils::search(std::string_view text, std::string_view key, bool caseSensitive) {
    return caseSensitive ? text.find(key) != text.npos : upperCase(text).find(upperCase(key)) != std::string::npos;
}

int StringUtils::wordCount(std::string_view text) {
    int words = 0;
    bool isInWord = false;
    for (const unsigned char letter : text) {
        // Bytes beyond ASCII end a word, so an accented letter within a word splits it in two.
        const bool belongs = letter < 0x80 && (std::isalnum(letter) || letter == '_');
        words += belongs && !isInWord;
        isInWord = belongs;
    }
    return words;
}

std::string StringUtils::repeat(std::string_view text, int times) {
    std::string all;
    for (; times > 0; --times) all += text;
    return all;
}

std::string StringUtils::unbroken(std::string_view text) { return replaceAll(text, " ", "\u00A0"); }

// NaN equals nothing, so it is not whole.
bool StringUtils::isWholeNumber(double value) { return value == toInt(value); }

std::string StringUtils::withDecimalSign(std::string number) {
    if (const auto sign = number.find('.'); sign != number.npos) number.replace(sign, 1, _gettext("decimal sign|."));
    return number;
}

std::string StringUtils::toRoundedString(double value, int decimalPlaces) {
    // Whole numbers need no rounding, and infinity and NaN have no digits to trim.
    if (isWholeNumber(value) || !std::isfinite(value)) return toText(value);
    // Enough for the largest double: 309 digits, a sign, the point and 20 decimals.
    char digits[400];
    std::snprintf(digits, sizeof digits, "%.*f", std::clamp(decimalPlaces, 0, 20), value);
    std::string text = digits;
    // Takes off at most as many zeros as there are decimals, so 10.4 with none stays "10". With
    // two, 2.999 becomes "3.00", then "3." and at last "3".
    for (int i = 0; i < decimalPlaces && text.back() == '0'; ++i) text.pop_back();
    if (text.back() == '.') text.pop_back();
    return withDecimalSign(text);
}

std::string StringUtils::formatRatio(double left, double right) {
    return _gettext("ratio|%1s:%2s", toRoundedString(left, 2), toRoundedString(right, 2));
}

std::string StringUtils::formatRatioWithVariablePositionOfOne(double ratio) {
    if (std::isnan(ratio)) return "- : -";
    // Keeps the 1 on the smaller side: 0.5 gives 2 to 1, and 1.5 gives 1 to 1.5.
    return ratio < 1 ? formatRatio(1 / ratio, 1) : formatRatio(1, ratio);
}

std::string StringUtils::formatRatioWithOneAlwaysOnLeftSide(double ratio) {
    return std::isnan(ratio) ? "- : -" : _gettext("ratio|1 :%1s", toRoundedString(ratio, 2));
}

}  // namespace korvadia
