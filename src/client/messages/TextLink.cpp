/*
 * Builds links for texts and gives finished links the brown look that built ones have.
 */
#include "messages/TextLink.h"

#include "core/Pattern.h"
#include "foundation/texts/StringHelper.h"

namespace korvadia {

// The comma appears only when there are arguments: "UIMapView" with "1000,2000" gives
// "UIMapView,1000,2000", while an action alone stays without a trailing comma.
std::string TextLink::target(std::string_view action, std::string_view arguments) {
    return std::string(action) + (arguments.empty() ? "" : ",") + std::string(arguments);
}

Markup TextLink::link(std::string_view action, std::string_view arguments, std::string_view name) {
    return Markup::written("<a href=\"") + target(action, arguments) + Markup::written("\">") +
           StringHelper::toFontColorBrown(name) + Markup::written("</a>");
}

std::string TextLink::withLook(std::string_view markup) {
    // Matches a link only if href is its sole attribute and its name contains no tag; other links
    // stay as they are.
    static const Pattern links("(<a href=(?:\"[^\"]*\"|'[^']*')>)([^<]*)(</a>)");
    // The colour is put around the placeholder "$2", which the replacement then fills with each
    // link's own name.
    return links.replace(markup, "$1" + StringHelper::toFontColorBrown("$2").get_source() + "$3");
}

}  // namespace korvadia
