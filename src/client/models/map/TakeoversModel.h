#pragma once

#include <map>

#include "models/map/IMapIconData.h"
#include "server/time/TimableModel.h"

namespace korvadia {

class FeatureModel;
class HeartbeatModel;
class TakeOverUpdateSingal;
class TownModel;
struct MapSettingsData;

// A conquest or a revolt that is under way.
struct TakeoverMapInfo : IMapIconData, ITimable {
    static Ref<TakeoverMapInfo> parse(Json raw);

    double get_timestampInMs() const override { return finishedAtInSec * 1000.0; }
    int get_timableId() const override { return infoKey; }
    std::string_view get_notificationType() const override { return "Takeover"; }
};

// The conquests and revolts that the player knows of, also those of other players' towns. The model locks and
// frees the player's own towns, as the server needn't send a town's record when a conquest begins or ends.
class TakeoversModel : public TimableModel<TakeoverMapInfo> {
public:
    TakeoversModel() : TimableModel("takeovers") {}

    void injected(TownModel& towns);
    void initialize(Json initialData) override;
    void update(Json rawUpdate) override;
    void deleteModel(Json rawDelete) override;

    // Whether one of the player's own towns is being conquered. A conquest counts until the server deletes it; a revolt
    // doesn't count.
    bool hasOngoingConquest() const;
    bool isUnderWay(int townId, int finishedAtInSec) const;  // whoever owns the town
    int getEarliestConquestTownId() const;                   // of the player's towns; 0 if none is being conquered

    // The icons that the map shows, by the towns' ids.
    std::map<int, Ref<IMapIconData>> getCurrentTownStates(int currentTimeInSec, const MapSettingsData& settings) const;

private:
    bool isTarget(int townId) const;
    bool isNotFinishedConquest(double finishedAtInSec) const;

    Inject<FeatureModel> _features;
    Inject<HeartbeatModel> _heartbeat;
    Inject<TakeOverUpdateSingal> _takeOverUpdate;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
