#pragma once

#include <string>
#include <string_view>

#include "foundation/texts/Sprintf.h"
#include "stage/Markup.h"

namespace korvadia {

struct Catalog;

// The text in the player's language. The id is the English text, always a literal: from these calls the catalogues'
// template is gathered.
std::string _gettext(std::string_view id);
// The same, with values in its places: `_gettext("Level %1s", level)`.
template <class First, class... More>
std::string _gettext(std::string_view id, const First& first, const More&... more) {
    return Sprintf::sprintf(_gettext(id), {first, more...});
}
// A text with tags: `_markup("<b>%1s</b> has left", name)`. Tags within the values are shown as text, unless the value
// is a Markup.
template <class... Places>
Markup _markup(std::string_view id, const Places&... places) {
    const auto escaped = [](const auto& place) {
        if constexpr (requires { place.get_source(); })
            return place.get_source();
        else
            return Markup(TextValue(place).text).get_source();
    };
    return Markup::written(Sprintf::sprintf(_gettext(id), {escaped(places)...}));
}
// The singular or plural for this count, which stands for every "%s". The other values fill "%1s", "%2s" and so on.
std::string _ngettext(std::string_view singular, std::string_view plural, int count);
template <class First, class... More>
std::string _ngettext(std::string_view singular, std::string_view plural, int count, const First& first,
                      const More&... more) {
    return Sprintf::sprintf(_ngettext(singular, plural, count), {first, more...});
}
// Marks an id that stands in a table and is translated later.
constexpr std::string_view _id(std::string_view id) { return id; }

struct Underscore {
    static void init(Catalog catalog);  // from now on all texts come from this catalogue
};

}  // namespace korvadia
