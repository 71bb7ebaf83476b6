#pragma once

#include <map>
#include <string>

#include "core/Inject.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class FeatureModel;
class GameWorldModel;

// What the members of an alliance win with its final rank.
struct StaticAllianceArtifactsLevelDistributionData : Counted {
    StaticAllianceArtifactsLevelDistributionData(Json record, std::string artifactId);

    const int allianceRank;
    const int artifactLevels;            // for each member; 0: only the best win any
    const int topPlayers;                // how many of the best win more
    const int topPlayersArtifactLevels;  // that much each
    const std::string artifactId;
};

// Empty where the world has no artifact to win, or one that this client doesn't know.
class StaticAllianceArtifactLevelDistributionModel : public Listener, public StaticDataModel {
public:
    using Table = std::map<int, Ref<StaticAllianceArtifactsLevelDistributionData>>;  // by the alliance's rank

    void initialize(Json initialData) override;
    void reset() override { _data.clear(); }

    const Table& get_allianceArtifactLevelDistributionData() const { return _data; }

private:
    Table _data;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
};

}  // namespace korvadia
