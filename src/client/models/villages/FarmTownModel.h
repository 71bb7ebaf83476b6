/*
 * Declares the link between the screens of villages and the server. Calls return nothing: results
 * arrive later as events of FarmTownsSignalMap, except for getGoodsLeft, which calls back. Objects
 * from the reading methods carry the map element that was passed in, and are meant to be handed
 * back to expand() or trade() once the player has chosen amounts.
 */
#pragma once

#include "models/cities/TownTargetModel.h"
#include "models/villages/FarmAssistantData.h"
#include "models/villages/FarmTownDetails.h"
#include "models/villages/FarmTownsSignalMap.h"
#include "models/villages/FarmingInfoVo.h"

namespace korvadia {

// Declarations are enough here because these classes are used only as arguments of Inject; the
// source file includes what it needs to call them.
class CheckedOrders;
class DynamicMapDataModel;
class FeatureModel;
class HeartbeatModel;
class SoundSignal;
class UpdateFarmTownInDynamicMapDataSignal;

// Reads the data for the screens of classic villages, and sends the player's orders about them.
class FarmTownModel : public TownTargetModel {
public:
    void getLootData(int farmTownId);
    void getDemandData(int farmTownId);
    void getDemandUnitsData(int farmTownId);
    void getFarmTownData(const Ref<TargetElementVO>& farmTown);
    void getFarmTownTradeData(const Ref<TargetElementVO>& farmTown);
    void getGoodsLeft(int farmTownId, Callable<int> onAnswer);  // what the village can still give today

    // Claims units if claimData->unit is set, otherwise resources for claimData->timeInSeconds.
    void singleClaim(const Ref<Loot>& claimData, const Ref<BaseTileElement>& farmTown);
    void massClaim(const Ref<FarmAssistantClaimDataVo>& claimData);  // for a claim by one town
    void massClaimMultipleTowns(const Ref<FarmAssistantClaimDataVo>& claimData);
    void expand(const Ref<FarmTownExpansion>& expansion);
    // Pays youPayResourceAmount. mapElementData must be set, since the target id comes from it and
    // would otherwise be 0.
    void trade(const FarmTownTrade& trade);

private:
    using Arrived = EventId<Ref<FarmingInfoVo>>;

    void askForInfo(std::string_view method, int farmTownId, std::string_view claimType, Arrived arrived);
    void onSingleClaimSuccess(Json result, const Ref<Loot>& claim, const Ref<BaseTileElement>& farmTown);
    void claimMany(ApiRequest request, const Ref<FarmAssistantClaimDataVo>& claim);
    // The claim tells which map elements were involved, the result which of them were handled.
    void onMassClaimSuccess(Json result, const FarmAssistantClaimDataVo& claim);
    Ref<FarmTownTrade> readTrade(Json terms, const Ref<TargetElementVO>& farmTown);
    void onExpandSuccess(Json result, const Ref<FarmTownExpansion>& expansion);
    void sendTrade(int farmTownId, int payment);
    void play(std::string sound);

    Inject<CheckedOrders> _checkedOrders;
    Inject<DynamicMapDataModel> _map;
    Inject<FeatureModel> _features;
    Inject<HeartbeatModel> _heartbeat;
    Inject<FarmTownsSignalMap> _signals;
    Inject<SoundSignal> _sound;
    Inject<UpdateFarmTownInDynamicMapDataSignal> _updateMap;
};

}  // namespace korvadia
