#pragma once

#include "models/cities/TownTargetModel.h"
#include "models/units/Units.h"
#include "models/villages/FarmTownsSignalMap.h"

namespace korvadia {

class SoundSignal;
class UnitsModel;

// What the player needs to conquer a village, or to put down its revolt.
struct FarmTownConquerData : Counted {
    using Units = std::vector<Ref<AUnitVo>>;

    static Ref<FarmTownConquerData> parse(Json raw);

    std::string targetName;
    bool isRevolting = false;
    std::string gameTip;
    int requiredUnitStrength = 0;
    int currentUnitStrengthOnIsland = 0;
    Units defendingElements;  // the last one may be the village's wall, with its level
    Units attackingUnits;     // the units of the active town
    int wallLevel = 0;
};

class ConquerModel : public TownTargetModel {
public:
    void updateData(int targetId);
    void attackFarmTown(int targetId, const FarmTownConquerData::Units& units);

private:
    Inject<FarmTownsSignalMap> _signals;
    Inject<SoundSignal> _sound;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
