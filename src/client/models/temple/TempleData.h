#pragma once

#include <map>
#include <string>

#include "models/buildings/BuildingStaticData.h"
#include "models/gods/God.h"

namespace korvadia {

// The temple of the active town, and the gods that can be worshipped there.
struct TempleData : Counted {
    int templeLevel = 0;
    Ref<God> currentlyWorshippedGod;
    std::map<std::string, Ref<God>, std::less<>> availableGods;
    Ref<BuildingStaticData> buildingInfo;
    bool forceGodSelectionUpdate = false;  // another town has become active, so the screen must select a god again
    std::string selectedGod;               // the god to select; may be empty
};

}  // namespace korvadia
