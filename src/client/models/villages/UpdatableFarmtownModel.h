#pragma once

#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

// The data of a farming village that are the same for all players.
struct UpdatableFarmtownData : Counted {
    static Ref<UpdatableFarmtownData> parse(Json raw);

    int farmtownId = 0;
    std::string farmtownName;
    int islandX = 0, islandY = 0;
    std::string youGetResourceType;
    std::string youPayResourceType;
};

// A trade that the player wants to make with a village.
struct BattlepointVillageTradeData {
    int townId = 0;       // the village's id, despite the name
    int tradeAmount = 0;  // the amount that the player pays
};

class UpdatableFarmtownModel : public BaseUpdatableModel<UpdatableFarmtownData> {
public:
    void initialize(Json initialData) override { BaseUpdatableModel::initialize(initialData["farm_towns"]); }

    Ref<UpdatableFarmtownData> getFarmtownDataByFarmtownId(int farmtownId) const { return get(farmtownId); }
    std::vector<Ref<UpdatableFarmtownData>> getFarmtownDataByIslandCoordinates(int islandX, int islandY) const;
};

}  // namespace korvadia
