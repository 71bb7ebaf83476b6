#include "foundation/texts/StringHelper.h"

#include <cstdio>

#include "core/Pattern.h"

namespace korvadia {

std::string StringHelper::toFontColor(std::string_view text, int color) {
    char tag[32];
    std::snprintf(tag, sizeof tag, "<font color='#%06x'>", static_cast<unsigned>(color) & 0xFFFFFF);
    return tag + std::string(text) + "</font>";
}

std::string StringHelper::toBold(std::string_view text) { return "<b>" + std::string(text) + "</b>"; }

std::string StringHelper::wrapSubstringsWith(std::string_view text, const Pattern& pattern, std::string_view opening,
                                             std::string_view closing, std::size_t most) {
    std::string wrapped;
    const char* rest = text.data();
    for (const auto& match : pattern.matches(text, most)) {
        wrapped.append(rest, match[0].data()).append(opening).append(match[0]).append(closing);
        rest = match[0].data() + match[0].size();
    }
    return wrapped.append(rest, text.data() + text.size());
}

}  // namespace korvadia
