/*
 * Registers the domination models and their signal, and enters two of the models with the holders
 * for static and updatable data. The status model joins neither holder;
 * ReadDominationModelsCommand fills it, and that command is registered by its own function.
 */
#include "foundation/Wiring.h"
#include "models/domination/AllianceDominationStatusCollection.h"
#include "models/domination/DominationOpenSignal.h"
#include "models/domination/DominationStatusModel.h"
#include "models/domination/StaticAllianceArtifactLevelDistributionModel.h"
#include "server/sync/StaticModelHolder.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireDomination(Wiring& wiring) {
    wiring.signal<DominationOpenSignal>();
    wiring.model<AllianceDominationStatusCollection>();
    wiring.model<DominationStatusModel>();
    wiring.model<StaticAllianceArtifactLevelDistributionModel>();
    wiring.entry<StaticModelHolder>(
        [](StaticModelHolder& models) { models.add(classOf<StaticAllianceArtifactLevelDistributionModel>); });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        // This key must match the one that the collection's getInitialKey returns.
        models.add("AllianceStatusDomination", classOf<AllianceDominationStatusCollection>);
    });
}

}  // namespace korvadia
