#pragma once

#include "models/agora/Celebrations.h"
#include "models/gods/God.h"
#include "models/town/TownVo.h"

namespace korvadia {

// Tells which buildings of a town are animated, as they are at work.
struct TownOverviewBuildingAnimations {
    bool isAnimated(std::string_view buildingType) const;
    bool isUnderConstruction(std::string_view buildingType) const;
    Ref<Celebration> getCelebration(std::string_view celebrationType) const;  // the first celebration of this type

    Ref<TownVo> town;
    Ref<God> god;
    std::vector<Ref<Celebration>> celebrations;
    std::vector<Ref<BuildingOrder>> buildingOrders;
    double currentServerTimeMillis = std::numeric_limits<double>::quiet_NaN();
    bool isBlessedTown = false;
    bool areResearchOrdersRunning = false;
    bool areGroundUnitOrdersRunning = false;

private:
    bool isCelebrating(std::string_view celebrationType) const;
};

}  // namespace korvadia
