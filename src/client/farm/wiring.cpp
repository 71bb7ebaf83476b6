/*
 * Registers the signal and the model of the farm with the wiring.
 */
#include "core/Wiring.h"

#include "farm/BuildingFarmModel.h"
#include "farm/FarmData.h"

namespace korvadia {

void wireFarm(Wiring& wiring) {
    wiring.signal<FarmDataSignal>();
    wiring.model<BuildingFarmModel>();
}

}  // namespace korvadia
