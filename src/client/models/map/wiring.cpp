/*
 * Registers the map's signals, its loading service and the model of the unchanging map.
 */
#include "foundation/Wiring.h"

#include "models/map/JumpToCoordinatesSignal.h"
#include "models/map/MapSignals.h"
#include "models/map/StaticMapDataModel.h"
#include "models/map/StaticMapDataService.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

void wireMap(Wiring& wiring) {
    wiring.signal<CloseRingMenuSignal>();
    wiring.signal<ClosedAfterBackNavigationSignal>();
    wiring.signal<JumpToActiveCitySignal>();
    wiring.signal<JumpToCoordinatesSignal>();
    wiring.signal<MapActivationSignal>();
    wiring.service<StaticMapDataService>();
    wiring.model<StaticMapDataModel>();
    // The model needs the initial data for the server's map version, without which
    // isMapFileUpToDate() would have nothing to compare the device's version with.
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<StaticMapDataModel>(InitialDataReceivers::STATIC_MAP); });
}

}  // namespace korvadia
