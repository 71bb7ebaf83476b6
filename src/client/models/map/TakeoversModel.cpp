#include "models/map/TakeoversModel.h"

#include <cmath>

#include "models/conquest/ConquestSignals.h"
#include "models/player/DeviceSettingsData.h"
#include "models/town/TownModel.h"
#include "server/FeatureModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

Ref<TakeoverMapInfo> TakeoverMapInfo::parse(Json raw) {
    auto takeover = make<TakeoverMapInfo>();
    takeover->parseData(raw);
    return takeover;
}

void TakeoversModel::initialize(Json initialData) {
    reset();
    TimableModel::initialize(initialData);
}

void TakeoversModel::update(Json rawUpdate) {
    store(rawUpdate);
    _updateSignal.dispatch();
    _takeOverUpdate->dispatch();
}

void TakeoversModel::deleteModel(Json rawDelete) {
    TimableModel::deleteModel(rawDelete);
    _takeOverUpdate->dispatch();
}

bool TakeoversModel::hasOngoingConquest() const {
    if (_features->isRevoltWorld) return false;
    for (const auto& takeover : records())
        if (_towns->hasTownId(takeover.targetTownId)) return true;
    return false;
}

int TakeoversModel::getEarliestConquestTownId() const {
    const TakeoverMapInfo* earliest = nullptr;
    for (const auto& takeover : records()) {
        if (!_towns->hasTownId(takeover.targetTownId) || !isNotFinishedConquest(takeover.finishedAtInSec)) continue;
        if (!earliest || takeover.finishedAtInSec < earliest->finishedAtInSec) earliest = &takeover;
    }
    return earliest ? earliest->targetTownId : 0;
}

bool TakeoversModel::isNotFinishedConquest(double finishedAtInSec) const {
    return finishedAtInSec > std::round(_heartbeat->get_currentServertime() / 1000);
}

std::map<int, Ref<IMapIconData>> TakeoversModel::getCurrentTownStates(int currentTimeInSec,
                                                                      const MapSettingsData& settings) const {
    return iconsByTown(records(), currentTimeInSec, settings);
}

}  // namespace korvadia
