#pragma once

#include <array>

#include "models/domination/RankingVo.h"
#include "models/domination/StaticAllianceArtifactLevelDistributionModel.h"
#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

// The titles over the columns of a ranking.
class RankingListHeader : public LayoutGroup {
public:
    explicit RankingListHeader(const std::array<std::string, 4>& titles);
};

// An alliance in the ranking of an end game. If its rank wins levels of an artifact, a button tells which. Olympus has
// a row derived from this.
class RankingItemRenderer : public AbstractItemRenderer<RankingVo> {
public:
    using ArtifactLevels = StaticAllianceArtifactsLevelDistributionData;
    static constexpr EventId<Ref<ArtifactLevels>> ARTIFACT_BTN_TRIGGERED{"ARTIFACT_BTN_TRIGGERED"};  // bubbles

    RankingItemRenderer();

    void set_artifactLevels(StaticAllianceArtifactLevelDistributionModel::Table levels);

protected:
    void show(const RankingVo& alliance) override;
    virtual void setDominationText(const std::string& text) { _domination->set_text(text); }

    AssetLoadedScale3Image* _rankingRowBackground;
    Label *_rank, *_allianceName, *_ownedCities, *_domination;

private:
    void showArtifact(int rank);

    Button* _artifactInfoButton;
    StaticAllianceArtifactLevelDistributionModel::Table _artifactLevels;
    Ref<ArtifactLevels> _shownLevels;
};

}  // namespace korvadia
