/*
 * Builds new markup from the source of existing markup, so tags already in it are kept and end up
 * inside the new ones.
 */
#include "foundation/texts/StringHelper.h"

#include <cstdio>

#include "core/Pattern.h"

namespace korvadia {

Markup StringHelper::toFontColor(const Markup& text, int color) {
    char tag[32];
    // The mask drops bits above the 24 of the colour, so there are six digits and the tag fits the
    // buffer.
    std::snprintf(tag, sizeof tag, "<font color='#%06x'>", static_cast<unsigned>(color) & 0xFFFFFF);
    return Markup::written(tag + text.get_source() + "</font>");
}

Markup StringHelper::toBold(const Markup& text) { return Markup::written("<b>" + text.get_source() + "</b>"); }

Markup StringHelper::wrapSubstringsWith(const Markup& markup, const Pattern& pattern, std::string_view opening,
                                        std::string_view closing, std::size_t most) {
    const std::string& text = markup.get_source();
    std::string wrapped;
    const char* rest = text.data();
    // Each match must point into `text`, as the stretches between matches are copied by address.
    // Wrapping the digits of "a1b2" in b tags gives "a<b>1</b>b<b>2</b>".
    for (const auto& match : pattern.matches(text, most)) {
        wrapped.append(rest, match[0].data()).append(opening).append(match[0]).append(closing);
        rest = match[0].data() + match[0].size();
    }
    return Markup::written(wrapped.append(rest, text.data() + text.size()));
}

}  // namespace korvadia
