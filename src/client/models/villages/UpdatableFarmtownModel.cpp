/*
 * Reads the data that all players share about a village, and finds the villages of an island by
 * its coordinates.
 */
#include "models/villages/UpdatableFarmtownModel.h"

namespace korvadia {

Ref<UpdatableFarmtownData> UpdatableFarmtownData::parse(Json raw) {
    auto village = make<UpdatableFarmtownData>();
    village->farmtownId = raw["id"].integer();
    village->farmtownName = raw["name"].text();
    village->islandX = raw["island_x"].integer();
    village->islandY = raw["island_y"].integer();
    // The record speaks from the village's side: what it offers is what the player gets, and what
    // it demands is what he pays.
    village->youGetResourceType = raw["resource_offer"].text();
    village->youPayResourceType = raw["resource_demand"].text();
    return village;
}

std::vector<Ref<UpdatableFarmtownData>> UpdatableFarmtownModel::getFarmtownDataByIslandCoordinates(int islandX,
                                                                                                   int islandY) const {
    // The list refers to the stored villages themselves, and stays empty if the island has none.
    std::vector<Ref<UpdatableFarmtownData>> villages;
    for (UpdatableFarmtownData& village : records())
        if (village.islandX == islandX && village.islandY == islandY) villages.push_back(&village);
    return villages;
}

}  // namespace korvadia
