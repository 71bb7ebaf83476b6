#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace korvadia {

// Texts are UTF-8. Lengths and positions count UTF-16 code units, and no cut leaves half a character.
constexpr std::size_t notFound = -1;
std::size_t textLength(std::string_view text);
std::string textPart(std::string_view text, std::size_t from, std::size_t length = -1);
std::size_t textPosition(std::string_view text, std::string_view searched, std::size_t from = 0);
void dropBrokenEnd(std::string& text);  // what remains of a character that bytes were cut from

// By UTF-16 code unit, without locale: below, equal to or above 0.
int compareTexts(std::string_view a, std::string_view b);
std::string lowerCase(std::string_view text);
std::string upperCase(std::string_view text);

std::string trimmed(std::string_view text);
std::string replaceAll(std::string_view text, std::string_view searched, std::string_view replacement);
std::string inOneLine(std::string text);  // with blanks for its line breaks

// For logs: addresses lack their query and the user before the host, as these may hold what grants access.
std::string withoutQueries(std::string_view text);

std::string toBase64(std::string_view bytes);
std::string fromBase64(std::string_view text);  // ends at the first character that does not belong there

}  // namespace korvadia
