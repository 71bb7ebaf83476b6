/*
 * Fills the numbered places of a text in one pass from left to right, appending values to the
 * result without scanning them again.
 */
#include "foundation/texts/Sprintf.h"

#include <charconv>

#include "core/Number.h"
#include "core/Text.h"
#include "foundation/texts/StringUtils.h"

namespace korvadia {

TextValue::TextValue(double number) : text(StringUtils::withDecimalSign(toText(number))) {}

std::string Sprintf::sprintf(std::string_view text, std::initializer_list<TextValue> values, bool plural) {
    // Needs at least one value, as the first is read without a check.
    if (plural) return replaceAll(text, "%s", values.begin()->text);
    std::string filled;
    for (;;) {
        const auto percent = text.find('%');
        filled += text.substr(0, percent);
        if (percent == text.npos) return filled;
        text.remove_prefix(percent);

        std::size_t number = 0;
        const char* const end = text.data() + text.size();
        const char* const letter = std::from_chars(text.data() + 1, end, number).ptr;
        // A "%" that starts no valid place stays as it is: with two values, "50% off", "%s",
        // "%01s" and "%3s" are left unchanged.
        const bool isPlace =
            letter != end && *letter == 's' && text[1] != '0' && number >= 1 && number <= values.size();
        filled += isPlace ? std::string_view(values.begin()[number - 1].text) : text.substr(0, 1);
        text.remove_prefix(isPlace ? letter - text.data() + 1 : 1);
    }
}

}  // namespace korvadia
