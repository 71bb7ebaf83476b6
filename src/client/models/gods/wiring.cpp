/*
 * Registers the signal maps and models of the gods, then enters the models in the
 * UpdatableModelHolder under fixed names.
 */
#include "foundation/Wiring.h"
#include "models/gods/CastedAlliancePowers.h"
#include "models/gods/GodsModel.h"
#include "models/gods/PlayerArtifactLevels.h"
#include "models/gods/PowerSignalMap.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireGods(Wiring& wiring) {
    wiring.signal<GodDataSignalMap>();
    wiring.signal<PowerSignalMap>();
    wiring.model<CastedAlliancePowers>();
    wiring.model<GodsModel>();
    wiring.model<PlayerArtifactLevels>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        // The names need not match the classes: "PlayerGods" stands for GodsModel, so renaming a
        // class must not change them.
        models.add("CastedAlliancePowers", classOf<CastedAlliancePowers>);
        models.add("PlayerGods", classOf<GodsModel>);
        models.add("PlayerArtifact", classOf<PlayerArtifactLevels>);
    });
}

}  // namespace korvadia
