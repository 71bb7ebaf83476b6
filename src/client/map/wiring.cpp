/*
 * Registers the map's two jump signals, its data service and its data model, and enters the model
 * among the receivers of initial data, under STATIC_MAP.
 */
#include "core/Wiring.h"

#include "map/JumpToCoordinatesSignal.h"
#include "map/StaticMapDataModel.h"
#include "map/StaticMapDataService.h"
#include "server/InitialDataReceivers.h"

namespace korvadia {

void wireMap(Wiring& wiring) {
    wiring.signal<JumpToActiveCitySignal>();
    wiring.signal<JumpToCoordinatesSignal>();
    wiring.service<StaticMapDataService>();
    wiring.model<StaticMapDataModel>();
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<StaticMapDataModel>(InitialDataReceivers::STATIC_MAP); });
}

}  // namespace korvadia
