#pragma once

#include "core/Mediator.h"

namespace korvadia {

class RankingItemRenderer;
class ShowDialogSignal;
class StaticAllianceArtifactLevelDistributionModel;

// Tells a row of an end game's ranking what can be won, and explains the prize at a tap.
//     wiring.mediator<OlympusRankingItemRenderer, RankingItemRendererMediator, RankingItemRenderer>();
class RankingItemRendererMediator : public Mediator {
public:
    void onRegister() override;

private:
    Inject<RankingItemRenderer> _view;
    Inject<ShowDialogSignal> _showDialog;
    Inject<StaticAllianceArtifactLevelDistributionModel> _artifactLevels;
};

}  // namespace korvadia
