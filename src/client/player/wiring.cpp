/*
 * Registers the two player models with the wiring, and signs PlayerModel up with
 * InitialDataReceivers under the PLAYER key.
 */
#include "core/Wiring.h"

#include "player/PlayerModel.h"
#include "player/PlayerSettingsModel.h"
#include "server/InitialDataReceivers.h"

namespace korvadia {

void wirePlayer(Wiring& wiring) {
    wiring.model<PlayerModel>();
    wiring.model<PlayerSettingsModel>();
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<PlayerModel>(InitialDataReceivers::PLAYER); });
}

}  // namespace korvadia
