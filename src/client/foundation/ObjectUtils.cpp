/*
 * Compares two JSON values, going down into lists and objects member by member; the first value
 * decides which way is taken.
 */
#include "foundation/ObjectUtils.h"

#include <algorithm>

namespace korvadia {

bool ObjectUtils::areEqual(Json a, Json b) {
    if (!a.isObject() && !a.isArray()) {
        if (!a || !b) return !a && !b;
        return a.isText() && b.isText() ? a.text() == b.text() : a.number() == b.number();
    }
    const auto members = a.members();
    const auto others = b.members();
    // The first pass compares all members of a with those in b, the second finds keys that only b
    // has.
    return std::all_of(members.begin(), members.end(),
                       [&](auto& member) { return areEqual(member.value, b[member.key]); }) &&
           std::all_of(others.begin(), others.end(), [&](auto& other) { return a.has(other.key); });
}

}  // namespace korvadia
