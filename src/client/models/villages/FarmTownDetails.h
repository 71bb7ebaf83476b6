#pragma once

#include "core/Json.h"
#include "models/map/MapElementDetailDataVo.h"
#include "models/map/TargetElementVO.h"

namespace korvadia {

// The data of a classic village of the player.
struct FarmTownDetails : Counted {
    int get_id() const { return mapElementData ? mapElementData->id : 0; }
    int get_level() const { return farmTownDetailData ? farmTownDetailData->level : 0; }

    std::string farmTownName;
    Ref<TargetElementVO> mapElementData;
    Ref<FarmTownDetailDataVo> farmTownDetailData;

protected:
    void parseDetails(Json raw, Json tradedResources);
};

// What a village still needs for its next level, and what the player sends for that.
struct FarmTownExpansion : FarmTownDetails {
    static Ref<FarmTownExpansion> parseRawData(Json raw);

    int resourcesNeededForNextStage = 0;
    int currentTownResources = 0;
    int maxWoodAmount = 0, maxStoneAmount = 0, maxIronAmount = 0;  // the most that can be sent now
    int currentlySelectedAmountWood = 0, currentlySelectedAmountStone = 0, currentlySelectedAmountIron = 0;
};

// The terms on which a village trades with the active town.
struct FarmTownTrade : FarmTownDetails {
    static Ref<FarmTownTrade> parseRawData(Json raw);

    std::string get_youPayResourceIconTextureName() const;
    std::string get_youGetResourceIconTextureName() const;
    double get_tradeRatio() const;  // NaN if the ratio isn't known

    int availableCapacity = 0;
    int maxCapacity = 0;  // 0 if the town has no marketplace
    int duration = 0;     // seconds
    int minTradingSum = 0, maxTradingSum = 0;
    int youPayResourceAmount = 0;
};

}  // namespace korvadia
