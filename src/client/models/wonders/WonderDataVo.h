#pragma once

#include "models/wonders/Wonder.h"

namespace korvadia {

// The data for the screen of a wonder's construction site.
struct WonderDataVo : Counted, IResource {
    static Ref<WonderDataVo> parse(Json raw, int currentServertimeInSec);

    bool wonderExist() const { return bool(wonder); }
    void set_allianceId(int playersAllianceId);

    int getCurrentValue(std::string_view resourceType) const override;           // what was delivered
    int getMaxValue(std::string_view resourceType) const override;               // what this stage needs
    std::optional<int> getOffset(std::string_view resourceType) const override;  // what is on its way
    bool hasGoodsOnTheWay() const;

    Ref<Wonder> wonder;  // null if the site is empty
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

    // the model sets the following
    int islandId = 0;
    double gracePeriodSeconds = 0;  // the time after the start of the age in which no wonder can be begun
    Ref<ResourcesVo> currentPlayerResources;
    bool isWorldWonderNewEndgame = false;
    int ageOfWonderStartsAt = 0;
    int ageOfWonderEndsAt = 0;
    double worldStartTimestamp = 0;
    std::string worldWondersStage;
};

}  // namespace korvadia
