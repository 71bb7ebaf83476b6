#pragma once

#include <vector>

#include "core/Ref.h"

namespace korvadia {

struct BaseOrderQueueItem;
struct BuildingBuildData;
struct BuildingLevels;
struct BuildingOrder;

struct BuildingOrdersFactory {
    // The rows of a town's construction queue. An order of a building that nobody knows gets none.
    static std::vector<Ref<BaseOrderQueueItem>> createBuildingIOrderList(const std::vector<Ref<BuildingOrder>>& orders,
                                                                         const BuildingBuildData& buildData,
                                                                         const BuildingLevels& currentBuildings,
                                                                         double currentServerTime);
};

}  // namespace korvadia
