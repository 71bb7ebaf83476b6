#pragma once

#include "models/units/Units.h"

namespace korvadia {

// An attack type, a strategy, or anything else that is chosen by its picture.
struct AttackVariant {
    static constexpr std::string_view REGULAR = "regular";  // every attack has this strategy, so it isn't named

    std::string type;
    std::string name;
    std::string textureName;  // set by the screen that shows the variant
};
using AttackVariants = std::vector<AttackVariant>;

// The troops that the active town can send to a target, and how long each unit would take.
struct AttackData : Counted {
    static constexpr int BERTH_CAPACITY_BONUS = 6;

    void parseUnits(Json raw);
    void parseMetaData(Json answer);
    static AttackVariants parseAttackVariants(Json namesById);
    void updateUnitCount(const UnitCounts& sent);

    bool isNightAt(double serverTimeMs) const;

    std::vector<Ref<AUnitVo>> units;  // records of this object's own, in the server's order
    AttackVariants attackTypes, attackStrategies;
    int heroDuration = 0;
    int moraleAmount = 0;
    int nightDurationInHours = 0, nightStartsAtHour = 0;
    bool isTargetInSameAlliance = false;
    int additionalCapacityForShips = 0;
};

}  // namespace korvadia
