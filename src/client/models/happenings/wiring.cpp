#include "foundation/Wiring.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

void wireHappenings(Wiring& wiring) {
    wiring.model<HappeningModel>();
    wiring.factory<DataHappeningsFactory>();
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<HappeningModel>(InitialDataReceivers::HAPPENINGS); });
}

}  // namespace korvadia
