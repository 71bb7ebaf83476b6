/*
 * Gives a ranking row its table of prizes and turns a tap on its button into a dialog.
 */
#include "widgets/endgames/RankingItemRendererMediator.h"

#include "messages/ShowDialogSignal.h"
#include "widgets/endgames/ArtifactsLevelInfoDialog.h"
#include "widgets/endgames/RankingItemRenderer.h"

namespace korvadia {

void RankingItemRendererMediator::onRegister() {
    // The table is handed over once, when the mediator is registered.
    _view->set_artifactLevels(_artifactLevels->get_allianceArtifactLevelDistributionData());
    _view->on(RankingItemRenderer::ARTIFACT_BTN_TRIGGERED, this,
              [this](const Ref<StaticAllianceArtifactsLevelDistributionData>& levels) {
                  // The levels are not null here, since the row shows its button only for a rank
                  // that has some.
                  _showDialog->dispatch(make<ArtifactsLevelInfoDialogData>(levels));
              });
}

void wireRankingItemRenderer(Wiring& wiring) { wiring.mediator<RankingItemRenderer, RankingItemRendererMediator>(); }

}  // namespace korvadia
