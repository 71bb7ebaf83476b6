/*
 * Binds the system message signal to its command and registers the two receivers of world data.
 */
#include "foundation/Wiring.h"
#include "models/world/HandleSystemMessageCommand.h"
#include "models/world/StaticGameData.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/NotificationVO.h"

namespace korvadia {

void wireWorld(Wiring& wiring) {
    wiring.command<HandleSystemMessageSignal, HandleSystemMessageCommand>();
    wiring.model<HeroWorldLook>();
    wiring.model<StaticGameData>();
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        // The two receivers read different sections, so each must be registered under the one that
        // holds its keys.
        receivers.add<StaticGameData>(InitialDataReceivers::STATIC_DATA);
        receivers.add<HeroWorldLook>(InitialDataReceivers::GAME_WORLD);
    });
}

}  // namespace korvadia
