#pragma once

#include <map>
#include <string>

#include "models/buildings/BuildingStaticData.h"
#include "models/gods/God.h"

namespace korvadia {

// The temple of the active town, and whom it can be given to.
struct TempleData : Counted {
    int templeLevel = 0;
    Ref<God> currentlyWorshippedGod;
    std::map<std::string, Ref<God>, std::less<>> availableGods;
    Ref<BuildingStaticData> buildingInfo;
    bool forceGodSelectionUpdate = false;  // another town is active: the choice begins anew
    std::string selectedGod;               // with this one, if there is one
};

}  // namespace korvadia
