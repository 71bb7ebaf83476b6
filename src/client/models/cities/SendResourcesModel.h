#pragma once

#include "core/SignalMap.h"
#include "models/cities/TownTargetModel.h"
#include "models/town/TownVo.h"

namespace korvadia {

class SoundSignal;
class TownModel;
class TradesModel;

// The resources that the active town's traders can take to a target. The functions of IResource speak of the target's
// stock.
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
    Ref<ResourcesVo> destinationResources;  // null if the target isn't the player's own town
    Ref<TownVo> currentTown;  // the town that sends; each update from the server replaces its `resources` object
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
    void onTownTradeDataLoaded(Json result, int targetId);
    void onSendResourcesSuccess();

    Inject<TownModel> _towns;
    Inject<SoundSignal> _sound;
    Inject<SendResourcesSignalMap> _signals;
    Inject<TradesModel> _trades;
};

}  // namespace korvadia
