#pragma once

#include <string>

namespace korvadia {

struct GettextHelper {
    // Opens the language's catalogue. If there is no readable one, texts stay English.
    static void initializeGettext(const std::string& locale);
};

}  // namespace korvadia
