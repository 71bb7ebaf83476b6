/*
 * Registers the spell models and ties each to the name under which the server sends its data.
 * CastPowersModel is filed as "CastedPowers", which differs from its class name.
 */
#include "foundation/Wiring.h"
#include "models/activities/CappedPowersProgress.h"
#include "models/activities/CastPowersModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireSpellsInEffect(Wiring& wiring) {
    wiring.model<CappedPowersProgress>();
    wiring.model<CastPowersModel>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("CappedPowersProgress", classOf<CappedPowersProgress>);
        models.add("CastedPowers", classOf<CastPowersModel>);
    });
}

}  // namespace korvadia
