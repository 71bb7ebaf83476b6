/*
 * Declares the lookup from error keys to translated texts.
 */
#pragma once

#include <string>
#include <string_view>

namespace korvadia {

struct ErrorTextLookupTable {
    static std::string getTranslatedText(std::string_view textKey);
};

}  // namespace korvadia
