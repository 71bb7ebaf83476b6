/*
 * Builds the table of artifact levels by alliance rank from the initial data. The world's artifact
 * and the feature switch are looked up during initialize, so both models must be filled before it
 * runs.
 */
#include "models/domination/StaticAllianceArtifactLevelDistributionModel.h"

#include "models/gods/DataArtifacts.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"

namespace korvadia {

StaticAllianceArtifactsLevelDistributionData::StaticAllianceArtifactsLevelDistributionData(Json record,
                                                                                           std::string artifactId)
    : allianceRank(record["alliance_rank"].integer()),
      artifactLevels(record["artifact_levels"].integer()),
      topPlayers(record["top_players"].integer()),
      topPlayersArtifactLevels(record["top_players_artifact_levels"].integer()),
      artifactId(std::move(artifactId)) {}

void StaticAllianceArtifactLevelDistributionModel::initialize(Json initialData) {
    // Clearing comes before the early return, so a world without a valid artifact ends up with an
    // empty table instead of the old one.
    _data.clear();
    const std::string& artifact = _gameWorld->artifact;
    if (!_features->isArtifactLevelsEnabled || !DataArtifacts::getArtifactData(artifact)) return;
    for (const Json record : initialData["alliance_artifact_level_distribution"].items()) {
        const auto row = make<StaticAllianceArtifactsLevelDistributionData>(record, artifact);
        // If two records name the same rank, the later one wins.
        _data[row->allianceRank] = row;
    }
}

}  // namespace korvadia
