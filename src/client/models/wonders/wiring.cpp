/*
 * Registers WondersModel with its signal map and enters the model as a receiver of the static part
 * of the initial data.
 */
#include "foundation/Wiring.h"
#include "models/wonders/WondersModel.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

void wireWonders(Wiring& wiring) {
    wiring.signal<WonderSignalMap>();
    wiring.model<WondersModel>();
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<WondersModel>(InitialDataReceivers::STATIC_DATA); });
}

}  // namespace korvadia
