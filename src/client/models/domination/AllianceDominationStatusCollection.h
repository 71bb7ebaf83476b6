#pragma once

#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

// The last stand of the player's alliance. Once the alliance has reached the goal, the player can start the last stand;
// after some days it starts by itself. Moments are the server's, in seconds.
class AllianceDominationStatusCollection : public BaseUpdatableCollection<> {
public:
    void reset() override;
    void deleteModel(Json rawDelete) override;
    void onRead(Json records);

    void startStandUpMode();

    double getLastStartedAt() const { return _startedAt; }  // may lie in the future; 0 if no start is set
    double getLastFinishedAt() const { return _finishedAt; }

private:
    std::string_view getInitialKey() const override { return "AllianceStatusDomination"; }
    Ref<CollectionRecord> parseData(Json raw) override;

    double _startedAt = 0, _finishedAt = 0;
};

}  // namespace korvadia
