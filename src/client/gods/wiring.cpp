/*
 * Registers GodsModel and enters its class in the UpdatableModelHolder under the key "PlayerGods".
 */
#include "core/Wiring.h"

#include "gods/GodsModel.h"
#include "server/UpdatableModelHolder.h"

namespace korvadia {

void wireGods(Wiring& wiring) {
    wiring.model<GodsModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("PlayerGods", classOf<GodsModel>); });
}

}  // namespace korvadia
