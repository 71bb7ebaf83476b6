/*
 * Registers the farm's signal and its model with the wiring passed in.
 */
#include "foundation/Wiring.h"

#include "models/farm/BuildingFarmModel.h"
#include "models/farm/FarmData.h"

namespace korvadia {

void wireFarm(Wiring& wiring) {
    wiring.signal<FarmDataSignal>();
    wiring.model<BuildingFarmModel>();
}

}  // namespace korvadia
