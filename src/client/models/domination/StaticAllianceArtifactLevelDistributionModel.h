#pragma once

#include <map>
#include <string>

#include "core/Inject.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class FeatureModel;
class GameWorldModel;

// The artifact levels that the members of an alliance win for its final rank.
struct StaticAllianceArtifactsLevelDistributionData : Counted {
    StaticAllianceArtifactsLevelDistributionData(Json record, std::string artifactId);

    const int allianceRank;
    const int artifactLevels;            // for each member; 0 if only the best win any
    const int topPlayers;                // how many of the best win more
    const int topPlayersArtifactLevels;  // for each of the best
    const std::string artifactId;
};

// The table of these prizes. It is empty if the world has no artifact to win, or one that the game doesn't know.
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
