#pragma once

#include "models/map/IslandInfoModel.h"

namespace korvadia {

// The ids of the tabs. Each tab's data are the IslandInfoVo.
struct IslandInfoTabs {
    static constexpr const char *INFO = "IslandInfoScreen", *CITIES = "IslandInfoCitiesScreen",
                                *FARMTOWNS = "IslandInfoFarmtownsScreen";
};

}  // namespace korvadia
