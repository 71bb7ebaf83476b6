/*
 * Keeps the known conquests and revolts, marks the player's own towns as being conquered or frees
 * them again, and answers questions about the takeovers. An update or deletion changes the records
 * first, then the town, and dispatches _takeOverUpdate last, so that listeners find both changed.
 * The queries go through all records; some look only at the target, others at the end time too.
 */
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

// A town that falls isn't the player's any more, whether or not the news tell of the siege's end.
void TakeoversModel::injected(TownModel& towns) {
    towns.removeTownSignal.add(this, [this] { _takeOverUpdate->dispatch(); });
}

void TakeoversModel::initialize(Json initialData) {
    reset();
    TimableModel::initialize(initialData);
}

void TakeoversModel::update(Json rawUpdate) {
    store(rawUpdate);
    const auto town = _towns->getTownById(rawUpdate["target_town_id"].integer());
    // The player has no such town if the takeover is aimed at somebody else's. A revolt doesn't
    // lock the town.
    if (town && !_features->isRevoltWorld) town->isBeingConquered = true;
    _updateSignal.dispatch();
    _takeOverUpdate->dispatch();
}

void TakeoversModel::deleteModel(Json rawDelete) {
    // Fetched before the base class deletes the record, as the target's id is needed afterwards.
    const auto ended = get(rawDelete["deleted_id"].text());
    TimableModel::deleteModel(rawDelete);
    const auto town = ended ? _towns->getTownById(ended->targetTownId) : nullptr;
    // Asked after the deletion, so that the ended takeover no longer counts. If a second one is
    // aimed at the same town, the town stays locked.
    if (town && !isTarget(town->id)) town->isBeingConquered = false;
    _takeOverUpdate->dispatch();
}

bool TakeoversModel::isTarget(int townId) const {
    for (const auto& takeover : records())
        if (takeover.targetTownId == townId) return true;
    return false;
}

bool TakeoversModel::isUnderWay(int townId, int finishedAtInSec) const {
    for (const auto& takeover : records())
        if (takeover.targetTownId == townId && takeover.finishedAtInSec == finishedAtInSec) return true;
    return false;
}

bool TakeoversModel::hasOngoingConquest() const {
    return !_features->isRevoltWorld &&
           std::ranges::any_of(_towns->get_townList(), [this](auto& town) { return isTarget(town->id); });
}

int TakeoversModel::getEarliestConquestTownId() const {
    const TakeoverMapInfo* earliest = nullptr;
    for (const auto& takeover : records()) {
        if (!_towns->hasTownId(takeover.targetTownId) || !isNotFinishedConquest(takeover.finishedAtInSec)) continue;
        // Of several takeovers with the same end, the first one found is kept.
        if (!earliest || takeover.finishedAtInSec < earliest->finishedAtInSec) earliest = &takeover;
    }
    return earliest ? earliest->targetTownId : 0;
}

bool TakeoversModel::isNotFinishedConquest(double finishedAtInSec) const {
    // The server's time is in milliseconds: 100,400 counts as second 100, so a takeover that ends
    // at 100 is over and one that ends at 101 isn't.
    return finishedAtInSec > std::round(_heartbeat->get_currentServertime() / 1000);
}

std::map<int, Ref<IMapIconData>> TakeoversModel::getCurrentTownStates(int currentTimeInSec,
                                                                      const MapSettingsData& settings) const {
    return iconsByTown(records(), currentTimeInSec, settings);
}

}  // namespace korvadia
