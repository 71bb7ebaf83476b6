#include "models/map/TakeoversModel.h"

#include <algorithm>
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
    lockOrFree(rawUpdate["target_town_id"].integer());
    _updateSignal.dispatch();
    _takeOverUpdate->dispatch();
}

void TakeoversModel::deleteModel(Json rawDelete) {
    const auto ended = get(rawDelete["deleted_id"].text());
    TimableModel::deleteModel(rawDelete);
    if (ended) lockOrFree(ended->targetTownId);
    _takeOverUpdate->dispatch();
}

// The server needn't send the town's own record when a siege ends, or when another one takes its place.
void TakeoversModel::lockOrFree(int townId) {
    if (const auto town = _towns->getTownById(townId)) town->isBeingConquered = isBesieged(townId);
}

bool TakeoversModel::isBesieged(int townId) const {
    if (_features->isRevoltWorld) return false;
    for (const auto& takeover : records())
        if (takeover.targetTownId == townId) return true;
    return false;
}

bool TakeoversModel::hasOngoingConquest() const {
    return std::ranges::any_of(_towns->get_townList(), [this](auto& town) { return isBesieged(town->id); });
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
