#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "practice/Record.h"

namespace korvadia::practice {

class Complaints;
class Shape;

// Features speak English. A file German.cpp beside them has a row for each text; "#" stands for any figures, "*" for a
// name and "&" for a text that has its own German:
//     constexpr German marketTexts[] = {{"You can sell # more.", "Du kannst noch # verkaufen."}};
//     extern const Feature marketGerman{.german = marketTexts};
struct German {
    const char* english;
    const char* german;
};

std::optional<std::string> inGerman(std::string_view english);

// These complain of a text that has none, and leave it as it is.
std::string putIntoGerman(const std::string& english, Complaints& complaints);
void putIntoGerman(const Shape& shape, json::value& answer, Complaints& complaints);  // what is "prose" in it
void putNoticeIntoGerman(Record& notice, Complaints& complaints);

}  // namespace korvadia::practice
