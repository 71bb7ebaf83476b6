#pragma once

#include "models/wonders/Wonder.h"

namespace korvadia {

// A construction site as its screen shows it.
struct WonderDataVo : Counted, IResource {
    static Ref<WonderDataVo> parse(Json raw, int currentServertimeInSec);

    bool wonderExist() const { return bool(wonder); }
    void set_allianceId(int playersAllianceId);

    int getCurrentValue(std::string_view resourceType) const override;           // delivered
    int getMaxValue(std::string_view resourceType) const override;               // needed for this stage
    std::optional<int> getOffset(std::string_view resourceType) const override;  // on the way
    bool hasGoodsOnTheWay() const;

    Ref<Wonder> wonder;  // none: the site is empty
    bool maxDecreaseBuildTimeReached = false;
    std::string allianceName;
    bool allianceControlsIsland = false;
    bool playerIsAllianceLeader = false;
    bool enoughResources = false;
    bool enoughFavor = false;
    int upgradeCooldown = 0;
    int upgradeCooldownStartedAt = 0;
    Ref<ResourcesVo> sumResourcesOnTheWay = make<ResourcesVo>();
    Ref<ResourcesVo> requiredResources;
    int currentTradeCapacity = 0;
    int maxTradeCapacity = 0;
    int ageOfWonderStartedAt = 0;
    bool ageOfWonderStarted = false;
    int requiredPointsForAgeOfWonder = 0;
    int currentPointsOfTopAlliances = 0;
    int nextDateForRequirementRecalculation = 0;
    int dataParsedAtTimestamp = 0;

    // what the model adds
    int islandId = 0;
    double gracePeriodSeconds = 0;  // after the start of the age, in which nothing can be founded
    Ref<ResourcesVo> currentPlayerResources;
    bool isWorldWonderNewEndgame = false;
    int ageOfWonderStartsAt = 0;
    int ageOfWonderEndsAt = 0;
    double worldStartTimestamp = 0;
    std::string worldWondersStage;
};

}  // namespace korvadia
