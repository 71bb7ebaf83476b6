#pragma once

#include "models/units/Units.h"

namespace korvadia {

// A fight that the server is asked to play through, and how it ends.
struct Simulation : Counted {
    using Units = std::vector<Ref<AUnitVo>>;

    void parseResult(Json result);
    static Units parseUnitsIntoList(Json totalsById);
    bool get_isAttackTotalLoss() const { return attackSurvivors.empty() && !defenseSurvivors.empty(); }

    Units attackingUnits, defendingUnits;  // their `count` fights
    std::string attackStrategy = "regular";
    double luck = std::numeric_limits<double>::quiet_NaN();

    Units attackLosses, defenseLosses, attackSurvivors, defenseSurvivors;  // by their `total`
    int wallLoss = 0;
};

}  // namespace korvadia
