/*
 * Compares two towns by name, points or free population for sorting, with the name deciding
 * between equal numbers.
 */
#include "models/town/TownVoComparator.h"

#include <unicode/ucol.h>

#include <memory>

#include "models/town/TownVo.h"

namespace korvadia {

namespace {

int compareNames(const std::string& a, const std::string& b) {
    UErrorCode status = U_ZERO_ERROR;
    // Opened at the first call and then shared by all comparisons, since a sort makes many of them
    // and opening a collator is costly.
    static const std::unique_ptr<UCollator, void (*)(UCollator*)> collator(ucol_open("", &status), ucol_close);
    return ucol_strcollUTF8(collator.get(), a.data(), a.size(), b.data(), b.size(), &status);
}

int greatestFirst(int a, int b, const TownVo& townA, const TownVo& townB) {
    // 900 against 700 gives -1, so the greater comes first. Comparing instead of subtracting
    // cannot overflow.
    return a != b ? (a > b ? -1 : 1) : compareNames(townA.name, townB.name);
}

}  // namespace

int TownVoComparator::compareTownsByName(const TownVo& a, const TownVo& b) { return compareNames(a.name, b.name); }
int TownVoComparator::comparePointsThenName(const TownVo& a, const TownVo& b) {
    return greatestFirst(a.points, b.points, a, b);
}
int TownVoComparator::comparePopulationThenName(const TownVo& a, const TownVo& b) {
    return greatestFirst(a.resources->population, b.resources->population, a, b);
}

}  // namespace korvadia
