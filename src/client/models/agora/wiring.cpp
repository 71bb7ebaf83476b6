#include "foundation/Wiring.h"
#include "models/agora/Celebrations.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireAgora(Wiring& wiring) {
    wiring.model<CelebrationsModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("Celebration", classOf<CelebrationsModel>); });
}

}  // namespace korvadia
