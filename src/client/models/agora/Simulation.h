#pragma once

#include "models/units/Units.h"

namespace korvadia {

// A fight that the server simulates, and its result.
struct Simulation : Counted {
    using Units = std::vector<Ref<AUnitVo>>;

    void parseResult(Json result);
    static Units parseUnitsIntoList(Json totalsById);
    bool get_isAttackTotalLoss() const { return attackSurvivors.empty() && !defenseSurvivors.empty(); }

    Units attackingUnits, defendingUnits;  // the `count` of each unit fights
    std::string attackStrategy = "regular";
    double luck = std::numeric_limits<double>::quiet_NaN();

    Units attackLosses, defenseLosses, attackSurvivors, defenseSurvivors;  // the `total` of each unit tells how many
    int wallLoss = 0;
};

}  // namespace korvadia
