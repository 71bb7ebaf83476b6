#pragma once

#include <vector>

#include "core/Ref.h"

namespace korvadia {

struct BaseOrderQueueItem;
struct BuildingBuildData;
struct BuildingLevels;
struct BuildingOrder;

struct BuildingOrdersFactory {
    // Makes the rows of a town's construction queue. Orders for buildings that the game doesn't know get no row.
    static std::vector<Ref<BaseOrderQueueItem>> createBuildingIOrderList(const std::vector<Ref<BuildingOrder>>& orders,
                                                                         const BuildingBuildData& buildData,
                                                                         const BuildingLevels& currentBuildings,
                                                                         double currentServerTime);
};

}  // namespace korvadia
