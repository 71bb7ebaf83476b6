/*
 * Reads the alliance's movement counts per temple and turns the stored records into rows for a
 * view, with names taken from OlympusTemples.
 */
#include "models/olympus/AllianceCommands.h"

#include "models/olympus/OlympusTemples.h"

namespace korvadia {

Ref<AllianceTempleMovementVO> AllianceTempleMovementVO::parse(Json raw) {
    auto movements = make<AllianceTempleMovementVO>();
    movements->temple_id = raw["temple_id"].integer();
    movements->count_attacks = raw["count_attacks"].integer();
    movements->count_supports = raw["count_supports"].integer();
    return movements;
}

std::vector<Ref<AllianceTempleMovementVO>> AllianceCommands::getDataForView() const {
    std::vector<Ref<AllianceTempleMovementVO>> rows;
    for (AllianceTempleMovementVO& row : records()) {
        const auto temple = _temples->getTempleById(row.temple_id);
        // One positive count is enough: 0 attacks and 2 supports stay, 0 and 0 are skipped.
        if (!temple || (row.count_attacks <= 0 && row.count_supports <= 0)) continue;
        row.temple_name = temple->get_name();
        // The row is the stored record itself, not a copy.
        rows.push_back(&row);
    }
    return rows;
}

}  // namespace korvadia
