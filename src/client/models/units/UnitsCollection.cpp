/*
 * Builds a list of units from a table of totals by id, sorts it by the units' sort index and tells
 * whether it has a transport.
 */
#include "models/units/UnitsCollection.h"

#include <algorithm>

#include "models/units/UnitsHelper.h"

namespace korvadia {

void UnitsCollection::parseUnits(Json totalsById, bool noZeroUnits) {
    units.clear();
    for (const auto& [id, total] : totalsById.members()) {
        const auto unit = UnitsHelper::getAnyUnitAsAUnitVo(id);
        // Ids without a unit are skipped; totals of 0 are dropped only on request.
        if (!unit || (noZeroUnits && total.integer() == 0)) continue;
        unit->total = total.integer();
        units.push_back(unit);
    }
    std::ranges::stable_sort(units, AUnitVo::sortBySortIndex);
}

bool UnitsCollection::get_hasTransports() const {
    return std::ranges::any_of(units, [](const auto& unit) { return unit->get_isTransport(); });
}

}  // namespace korvadia
