#include "foundation/texts/StringHelper.h"

#include <cstdio>

#include "core/Pattern.h"

namespace korvadia {

Markup StringHelper::toFontColor(const Markup& text, int color) {
    char tag[32];
    std::snprintf(tag, sizeof tag, "<font color='#%06x'>", static_cast<unsigned>(color) & 0xFFFFFF);
    return Markup::written(tag + text.get_source() + "</font>");
}

Markup StringHelper::toBold(const Markup& text) { return Markup::written("<b>" + text.get_source() + "</b>"); }

}  // namespace korvadia
