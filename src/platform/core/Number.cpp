/*
 * Converts between numbers and text and brings doubles into the range of 32 bits. The int
 * conversions meet in toInt(double), which wraps through toUint(); boundedInt() clamps first, so
 * that nothing is left to wrap. Text is read by toNumber(), whose NaN for unreadable text becomes
 * 0 in toInt().
 */
#include "core/Number.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace korvadia {

namespace {

constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();

std::string_view withoutSpaces(std::string_view text) {
    constexpr auto spaces = " \t\r\n\f\v";
    const auto first = text.find_first_not_of(spaces);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(spaces) - first + 1);
}

bool isDigit(char c) { return c >= '0' && c <= '9'; }

}  // namespace

int toInt(double number) {
    if (number > -2147483649.0 && number < 2147483648.0) return static_cast<int>(number);
    // NaN fails both comparisons and gets here, too. 2147483648 wraps to -2147483648.
    return static_cast<int>(toUint(number));
}

unsigned toUint(double number) {
    if (!std::isfinite(number)) return 0;
    constexpr double range = 4294967296.0;
    // fmod() keeps the sign, so -1 leaves -1, and adding the range gives 4294967295.
    const double rest = std::fmod(std::trunc(number), range);
    return static_cast<unsigned>(rest < 0 ? rest + range : rest);
}

int toInt(std::string_view text) { return toInt(toNumber(text)); }

// NaN passes through the clamp unchanged, and toInt() makes it 0.
int boundedInt(double number) { return toInt(std::clamp(number, -2147483648.0, 2147483647.0)); }
int difference(double from, double taken) { return boundedInt(from - taken); }
int divideUp(double number, double by) { return by == 0 ? 0 : boundedInt(std::ceil(number / by)); }

double roundUp(double number) { return std::ceil(number); }
double cutFraction(double number) { return std::trunc(number); }
double roundNearest(double number) { return std::floor(number + 0.5); }

std::string toText(double number) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";
    // Covers -0 as well, which would be written with its sign.
    if (number == 0) return "0";
    const double size = std::abs(number);
    // These limits also keep the fixed form within the 32 characters of `text`.
    const auto form = size >= 1e-6 && size < 1e21 ? std::chars_format::fixed : std::chars_format::scientific;
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, number, form).ptr};
}

double toNumber(std::string_view text) {
    text = withoutSpaces(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto digits = text.substr(text.starts_with('-'));
    // from_chars() would also accept "inf" and "nan", so a digit or a point must come first.
    if (digits.empty() || (!isDigit(digits[0]) && digits[0] != '.')) return notANumber;
    double number = notANumber;
    const auto end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    if (read.ptr != end) return notANumber;
    if (read.ec != std::errc::result_out_of_range) return number;
    // The error doesn't tell too large from too small; the exponent's sign does: "1e-999" gives 0,
    // "1e999" infinity.
    const double size = text.find("e-") != text.npos || text.find("E-") != text.npos ? 0 : INFINITY;
    return text[0] == '-' ? -size : size;
}

double toLeadingInteger(std::string_view text) {
    text = withoutSpaces(text);
    std::size_t end = text.starts_with('-') || text.starts_with('+');
    while (end < text.size() && isDigit(text[end])) ++end;
    return toNumber(text.substr(0, end));
}

}  // namespace korvadia
