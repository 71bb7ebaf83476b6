#include "foundation/Wiring.h"

#include "models/player/PlayerModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

void wirePlayer(Wiring& wiring) {
    wiring.model<PlayerModel>();
    wiring.model<PlayerSettingsModel>();
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<PlayerModel>(InitialDataReceivers::PLAYER); });
}

}  // namespace korvadia
