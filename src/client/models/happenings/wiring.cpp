#include "foundation/Wiring.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "models/happenings/InfoPageModel.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

void wireHappenings(Wiring& wiring) {
    wiring.model<HappeningModel>();
    wiring.model<InfoPageModel>();
    wiring.factory<DataHappeningsFactory>();
    wiring.factory<DataInfoPageFactory>();
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        receivers.add<HappeningModel>(InitialDataReceivers::HAPPENINGS);
        receivers.add<InfoPageModel>(InitialDataReceivers::INFO_PAGES);
    });
}

}  // namespace korvadia
