#pragma once

#include "core/SignalMap.h"
#include "models/cities/TownTargetModel.h"
#include "models/town/TownVo.h"

namespace korvadia {

class SoundSignal;
class TownModel;
class TradesModel;

// What the active town's traders can take to a target. As a holder of resources it is the target.
struct CitySendResourcesVO : Counted, IResource {
    static Ref<CitySendResourcesVO> parse(Json raw);

    bool get_isOwnTown() const { return destinationResources != nullptr; }
    const ResourcesVo& get_currentTownResources() const { return *currentTown->resources; }
    int getMaxValue(std::string_view) const override { return storageCapacity; }
    int getCurrentValue(std::string_view type) const override;
    std::optional<int> getOffset(std::string_view type) const override;

    int requiredTradeLevelForIslandTrade = 0;
    int availableCapacity = 0, maxCapacity = 0;
    int marketLevel = 0;
    bool isOnSameIsland = false;
    int tradeDuration = 0;  // seconds
    int storageCapacity = 0;
    Ref<ResourcesVo> incomingResources;
    Ref<ResourcesVo> destinationResources;  // none: the town is not the player's
    Ref<TownVo> currentTown;                // that sends; every change of it brings a new record of its stock
};

class SendResourcesSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<CitySendResourcesVO>> DATA_UPDATED{
        "com.dravenholt.korvadia.signal.SendResourcesSignalMap.DATA_UPDATED"};
    static constexpr EventId<> RESOURCES_SENT{"com.dravenholt.korvadia.signal.SendResourcesSignalMap.RESOURCES_SENT"};
};

class SendResourcesModel : public TownTargetModel {
public:
    void getTownTrading(int targetId);
    void sendResourcesToTown(int targetId, const ResourcesVo& resources);

private:
    void onTownTradeDataLoaded(Json result);
    void onSendResourcesSuccess();

    Inject<TownModel> _towns;
    Inject<SoundSignal> _sound;
    Inject<SendResourcesSignalMap> _signals;
    Inject<TradesModel> _trades;
};

}  // namespace korvadia
