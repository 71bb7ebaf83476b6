#pragma once

#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

// The last stand of the player's alliance, which begins when it has reached the goal. Moments are the server's, in
// seconds.
class AllianceDominationStatusCollection : public BaseUpdatableCollection<> {
public:
    void reset() override;
    void deleteModel(Json rawDelete) override;
    void onRead(Json records);

    void startStandUpMode();

    double getLastStartedAt() const { return _startedAt; }  // may lie in the future; 0 if there is no last stand
    double getLastFinishedAt() const { return _finishedAt; }

private:
    std::string_view getInitialKey() const override { return "AllianceStatusDomination"; }
    Ref<CollectionRecord> parseData(Json raw) override;

    double _startedAt = 0, _finishedAt = 0;
};

}  // namespace korvadia
