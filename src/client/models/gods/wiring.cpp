#include "foundation/Wiring.h"

#include "models/gods/GodsModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireGods(Wiring& wiring) {
    wiring.model<GodsModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("PlayerGods", classOf<GodsModel>); });
}

}  // namespace korvadia
