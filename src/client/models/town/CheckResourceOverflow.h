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

// Resources that are about to be added to the active town, and the action that adds them.
struct CheckResourceOverflowData : Counted {
    CheckResourceOverflowData(Ref<ResourcesVo> resourcesToAdd, Callable<> callback)
        : resourcesToAdd(std::move(resourcesToAdd)), callback(std::move(callback)) {}

    const Ref<ResourcesVo> resourcesToAdd;  // null if nothing can be lost
    const Callable<> callback;
    Callable<> cancelCallback;
    bool isFromTrade = false;
};

class CheckResourceOverflowSignal : public Signal<Ref<CheckResourceOverflowData>> {};

// Asks the player first if the town doesn't have room for all resources.
class CheckResourceOverflowCommand : public Command {
public:
    void execute(const Ref<CheckResourceOverflowData>& data);

private:
    Ref<ResourcesVo> lossOf(const ResourcesVo& added);

    Inject<GodsModel> _gods;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PlayerSettingsModel> _settings;
    Inject<QuestModel> _quests;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
