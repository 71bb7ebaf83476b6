#include "foundation/Wiring.h"
#include "models/domination/StaticAllianceArtifactLevelDistributionModel.h"
#include "server/sync/StaticModelHolder.h"

namespace korvadia {

void wireDomination(Wiring& wiring) {
    wiring.model<StaticAllianceArtifactLevelDistributionModel>();
    wiring.entry<StaticModelHolder>(
        [](StaticModelHolder& models) { models.add(classOf<StaticAllianceArtifactLevelDistributionModel>); });
}

}  // namespace korvadia
