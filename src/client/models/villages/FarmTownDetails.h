#pragma once

#include "core/Json.h"
#include "models/map/MapElementDetailDataVo.h"
#include "models/map/TargetElementVO.h"

namespace korvadia {

// What a classic village of the player tells of itself.
struct FarmTownDetails : Counted {
    int get_id() const { return mapElementData ? mapElementData->id : 0; }
    int get_level() const { return farmTownDetailData ? farmTownDetailData->level : 0; }

    std::string farmTownName;
    Ref<TargetElementVO> mapElementData;
    Ref<FarmTownDetailDataVo> farmTownDetailData;

protected:
    void parseDetails(Json raw, Json tradedResources);
};

// How far it is from its next level, and what the player sends towards it.
struct FarmTownExpansion : FarmTownDetails {
    static Ref<FarmTownExpansion> parseRawData(Json raw);

    int resourcesNeededForNextStage = 0;
    int currentTownResources = 0;
    int maxWoodAmount = 0, maxStoneAmount = 0, maxIronAmount = 0;  // that can be sent now
    int currentlySelectedAmountWood = 0, currentlySelectedAmountStone = 0, currentlySelectedAmountIron = 0;
};

// On what terms it trades with the active town.
struct FarmTownTrade : FarmTownDetails {
    static Ref<FarmTownTrade> parseRawData(Json raw);

    std::string get_youPayResourceIconTextureName() const;
    std::string get_youGetResourceIconTextureName() const;
    double get_tradeRatio() const;  // NaN: none is known

    int availableCapacity = 0;
    int maxCapacity = 0;  // 0: the town has no marketplace
    int duration = 0;     // seconds
    int minTradingSum = 0, maxTradingSum = 0;
    int youPayResourceAmount = 0;
};

}  // namespace korvadia
