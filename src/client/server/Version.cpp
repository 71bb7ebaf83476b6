/*
 * Finds the first three dotted numbers in a text and compares versions by them, number by number.
 * A text without them leaves all three at 0, which counts as having no numbers.
 */
#include "server/Version.h"

#include <cctype>
#include <charconv>
#include <tuple>

namespace korvadia {

namespace {

bool isDigit(char letter) { return std::isdigit(static_cast<unsigned char>(letter)); }

// Reads three numbers with dots between them, beginning at `at`.
bool readNumbers(const char* at, const char* end, unsigned (&numbers)[3]) {
    for (int i = 0; i < 3; ++i) {
        // A dot is needed before the second and third number only, so "1.2" fails at its end.
        if (i > 0 && (at == end || *at++ != '.')) return false;
        const auto result = std::from_chars(at, end, numbers[i]);
        if (result.ec != std::errc()) return false;
        at = result.ptr;
    }
    return true;
}

}  // namespace

Version::Version(std::string text) : _text(std::move(text)) {
    const char* const begin = _text.data();
    const char* const end = begin + _text.size();
    for (const char* at = begin; at != end; ++at) {
        unsigned numbers[3];
        // Never begins inside a number: if one is too large to be read, its last digits must not
        // pass for a smaller one.
        if (at != begin && isDigit(at[-1])) continue;
        if (!readNumbers(at, end, numbers)) continue;
        std::tie(_major, _minor, _revision) = std::tie(numbers[0], numbers[1], numbers[2]);
        return;
    }
}

bool Version::isGreaterOrEqualThan(const Version& other) const {
    if (!get_isNumber()) return other.get_isNumber() || _text == other._text;
    // Compared as numbers, 2.10.0 is above 2.9.5. An `other` without numbers is 0.0.0 here, so the
    // answer is true.
    return std::tie(_major, _minor, _revision) >= std::tie(other._major, other._minor, other._revision);
}

}  // namespace korvadia
