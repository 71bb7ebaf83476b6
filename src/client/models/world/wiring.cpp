#include "foundation/Wiring.h"
#include "models/world/HandleSystemMessageCommand.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/NotificationVO.h"
#include "models/world/StaticGameData.h"

namespace korvadia {

void wireWorld(Wiring& wiring) {
    wiring.command<HandleSystemMessageSignal, HandleSystemMessageCommand>();
    wiring.model<StaticGameData>();
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) { receivers.add<StaticGameData>(InitialDataReceivers::STATIC_DATA); });
}

}  // namespace korvadia
