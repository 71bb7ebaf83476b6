/*
 * Reads the result of a simulated fight into lists of units, for the losses and the survivors of
 * both sides, and the loss of the wall.
 */
#include "models/agora/Simulation.h"

#include "models/units/UnitsHelper.h"

namespace korvadia {

void Simulation::parseResult(Json result) {
    attackLosses = parseUnitsIntoList(result["att_losses"]);
    defenseLosses = parseUnitsIntoList(result["def_losses"]);
    attackSurvivors = parseUnitsIntoList(result["att_survives"]);
    defenseSurvivors = parseUnitsIntoList(result["def_survives"]);
    wallLoss = result["wall_loss"].integer();
}

Simulation::Units Simulation::parseUnitsIntoList(Json totalsById) {
    Units units;
    // Ids without a unit and totals of zero are left out. Thus an empty list of survivors means
    // that nobody survived, which get_isAttackTotalLoss() relies on.
    for (const auto& [id, total] : totalsById.members())
        if (const auto unit = UnitsHelper::getAnyUnitAsAUnitVo(id); unit && total.integer() > 0) {
            unit->total = total.integer();
            units.push_back(unit);
        }
    return units;
}

}  // namespace korvadia
