#pragma once

#include <map>

#include "models/buildings/BuildingStaticData.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

// How one building of a town can be upgraded or torn down, and at what price. The server decides all of it.
struct BuildingData : Counted {
    static Ref<BuildingData> parse(std::string buildingType, Json raw);

    bool hasEnoughPopulation(int currentPopulation) const {
        return populationCost == 0 || currentPopulation >= populationCost;
    }

    std::string get_requirementsText() const;  // the buildings that are missing, each on a line

    std::string buildingType;
    bool canUpgrade = false;
    bool canUpgradeReduced = false;  // for fewer resources and some gold
    bool canTearDown = false;
    std::vector<BuildingDependency> missingDependencies;
    bool hasMaxLevel = false;
    int level = 0;
    int nextLevel = 0;
    int tearDownLevel = 0;
    bool isSpecial = false;
    Ref<ResourcesVo> resourceCost;
    Ref<ResourcesVo> resourceCostReduced;
    bool hasEnoughStorage = false;
    bool hasEnoughResources = false;
    std::string buildingTime;  // hours:minutes:seconds
    int populationCost = 0;
    int populationRefund = 0;
    bool isGroupLocked = false;  // another building already stands on the spot for special buildings
};

// The BuildingData of all buildings of a town.
struct BuildingBuildData : Counted {
    static Ref<BuildingBuildData> parse(Json raw);

    Ref<BuildingData> getBuildingDataFor(std::string_view buildingId) const {
        const auto found = buildingData.find(buildingId);
        return found == buildingData.end() ? nullptr : found->second;
    }

    int townId = 0;
    bool isBuildingOrderQueueFull = false;
    std::map<std::string, Ref<BuildingData>, std::less<>> buildingData;
};

// The title and the menu of a building.
struct BuildingInfoData : Counted {
    Ref<BuildingInfoData> clone() const { return make<BuildingInfoData>(*this); }

    std::string buildingType;
    std::string buildingName;
    int buildingLevel = 0;
    int upgradeStatus = 0;  // 1 while an upgrade runs, -1 while a demolition runs
    bool canUpgrade = false;
    bool canJustDemolish = false;
};

struct BuildingUpgradeRequestVo {
    std::string buildingType;
    bool buildForGold = false;
};

// A building in a report.
struct BuildingContainerVO : Counted {
    std::string iconTextureId;
    int level = 0;
};

}  // namespace korvadia
