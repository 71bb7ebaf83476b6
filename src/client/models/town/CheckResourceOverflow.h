#pragma once

#include "core/Callable.h"
#include "core/Command.h"
#include "core/Inject.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

class GodsModel;
class HeartbeatModel;
class PlayerSettingsModel;
class QuestModel;
class ShowDialogSignal;
class TownModel;
class TradesModel;
struct TownVo;

// Resources that are about to be added to a town, and the action that adds them.
struct CheckResourceOverflowData : Counted {
    CheckResourceOverflowData(Ref<ResourcesVo> resourcesToAdd, Callable<> callback)
        : resourcesToAdd(std::move(resourcesToAdd)), callback(std::move(callback)) {}
    // The goods may be anything, such as gold, but only resources can be lost.
    static Ref<CheckResourceOverflowData> forTrade(std::string_view goods, int amount, Callable<> trade);

    const Ref<ResourcesVo> resourcesToAdd;  // null if nothing can be lost
    const Callable<> callback;
    int townId = 0;  // 0: the active town
    Callable<> cancelCallback;
    bool isFromTrade = false;                             // goods that are already on their way then count as stock
    Ref<ResourcesVo> acceptedLoss = make<ResourcesVo>();  // what the player has agreed to lose
};

// The end of a question whether to cancel an order: warns if the town has no room for all that would come back.
// `favor`: what the god has who would get favor back.
std::string warningOfLoss(const Ref<TownVo>& town, const ResourcesVo& refund, int favor = 0);

class CheckResourceOverflowSignal : public Signal<Ref<CheckResourceOverflowData>> {};

// Asks the player first if the town doesn't have room for all resources.
class CheckResourceOverflowCommand : public Command {
public:
    void execute(const Ref<CheckResourceOverflowData>& data);

private:
    Ref<ResourcesVo> lossOf(const CheckResourceOverflowData& data);

    Inject<CheckResourceOverflowSignal> _check;
    Inject<GodsModel> _gods;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PlayerSettingsModel> _settings;
    Inject<QuestModel> _quests;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TownModel> _towns;
    Inject<TradesModel> _trades;
};

}  // namespace korvadia
