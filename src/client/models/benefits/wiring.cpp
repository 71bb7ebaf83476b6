/*
 * Registers the collection of benefits and enters its class in UpdatableModelHolder under the key
 * "Benefit".
 */
#include "foundation/Wiring.h"

#include "models/benefits/BenefitsCollection.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireBenefits(Wiring& wiring) {
    wiring.model<BenefitsCollection>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("Benefit", classOf<BenefitsCollection>); });
}

}  // namespace korvadia
