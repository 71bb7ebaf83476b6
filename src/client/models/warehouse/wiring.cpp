/*
 * Registers the signal for warehouse data and the model that sends it.
 */
#include "foundation/Wiring.h"

#include "models/warehouse/BuildingStorageModel.h"
#include "models/warehouse/BuildingStorageVO.h"

namespace korvadia {

void wireWarehouse(Wiring& wiring) {
    wiring.signal<StorageDataSignal>();
    wiring.model<BuildingStorageModel>();
}

}  // namespace korvadia
