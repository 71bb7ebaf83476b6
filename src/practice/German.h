#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "practice/Record.h"

namespace korvadia::practice {

class Complaints;
class Shape;

// The features write English texts. The file German.cpp beside them translates these: "#" stands for any number, "*"
// for a name, and "&" for a text that has a translation of its own:
//     constexpr German marketTexts[] = {{"You can sell # more.", "Du kannst noch # verkaufen."}};
//     extern const Feature marketGerman{.german = marketTexts};
struct German {
    const char* english;
    const char* german;
};

std::optional<std::string> inGerman(std::string_view english);

// These functions complain if a text has no translation, and leave it in English.
std::string putIntoGerman(const std::string& english, Complaints& complaints);
// translates the texts that the shape calls "prose"
void putIntoGerman(const Shape& shape, json::value& answer, Complaints& complaints);
void putNoticeIntoGerman(Record& notice, Complaints& complaints);

}  // namespace korvadia::practice
