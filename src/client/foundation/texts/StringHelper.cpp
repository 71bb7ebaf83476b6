#include "foundation/texts/StringHelper.h"

#include <cstdio>

namespace korvadia {

std::string StringHelper::toFontColor(std::string_view text, int color) {
    char tag[32];
    std::snprintf(tag, sizeof tag, "<font color='#%06x'>", static_cast<unsigned>(color) & 0xFFFFFF);
    return tag + std::string(text) + "</font>";
}

std::string StringHelper::toBold(std::string_view text) { return "<b>" + std::string(text) + "</b>"; }

}  // namespace korvadia
