/*
 * Finds a resource id in a small table and translates its name on each call.
 */
#include "models/town/DataResources.h"

#include <utility>

#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

// The table is built at compile time, so it holds untranslated names; getTypeString translates
// them.
constexpr std::pair<std::string_view, std::string_view> RESOURCE_NAMES[] = {
    {"wood", _id("Wood")}, {"iron", _id("Silver")}, {"stone", _id("Rock")}, {"all", _id("All")}};

}  // namespace

std::string DataResources::getTypeString(std::string_view resourceId) {
    for (const auto& [id, name] : RESOURCE_NAMES)
        if (id == resourceId) return _gettext(name);
    return {};
}

}  // namespace korvadia
