/*
 * Registers the agora's signal map and models, and connects two of the models to data from the
 * server: CelebrationsModel is entered for updates under the name "Celebration", and
 * BlessedTownModel as a receiver of the initial data's BLESSED_TOWN part.
 */
#include "foundation/Wiring.h"
#include "models/agora/AgoraSignalMap.h"
#include "models/agora/BlessedTownModel.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/agora/Celebrations.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireAgora(Wiring& wiring) {
    wiring.signal<AgoraSignalMap>();
    wiring.model<BlessedTownModel>();
    wiring.model<BuildingAgoraModel>();
    wiring.model<CelebrationsModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("Celebration", classOf<CelebrationsModel>); });
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<BlessedTownModel>(InitialDataReceivers::BLESSED_TOWN); });
}

}  // namespace korvadia
