#pragma once

#include "models/map/IslandInfoModel.h"

namespace korvadia {

// The data of each tab are the IslandInfoVo.
struct IslandInfoTabs {
    static constexpr const char *INFO = "IslandInfoScreen", *CITIES = "IslandInfoCitiesScreen",
                                *FARMTOWNS = "IslandInfoFarmtownsScreen";
};

}  // namespace korvadia
