/*
 * Keeps the alliance's last stand records together with its start and end. The two moments lie
 * outside the records, so they are cleared separately whenever the collection is emptied.
 */
#include "models/domination/AllianceDominationStatusCollection.h"

#include "server/api/ApiRequest.h"

namespace korvadia {

void AllianceDominationStatusCollection::reset() {
    BaseUpdatableCollection::reset();
    _startedAt = _finishedAt = 0;
}

void AllianceDominationStatusCollection::deleteModel(Json rawDelete) {
    BaseUpdatableCollection::deleteModel(rawDelete);
    // Without this the moments would outlast the last record.
    if (getCurrentElementNumber() == 0) reset();
}

void AllianceDominationStatusCollection::onRead(Json records) {
    // Resetting first makes moments that the new records lack 0 instead of leaving old ones.
    reset();
    RecordStore::initialize(records);
}

Ref<CollectionRecord> AllianceDominationStatusCollection::parseData(Json raw) {
    // A record without a moment keeps the one already held.
    _startedAt = raw["last_stand_started_at_timestamp"].number(_startedAt);
    _finishedAt = raw["last_stand_finished_at_timestamp"].number(_finishedAt);
    return CollectionRecord::parse(raw);
}

void AllianceDominationStatusCollection::startStandUpMode() {
    give(ApiRequest("ApiAllianceStatusDominations", "startLastStandMode"));
}

}  // namespace korvadia
