/*
 * Registers the signal for storage data and the storage model with the wiring.
 */
#include "core/Wiring.h"

#include "warehouse/BuildingStorageModel.h"
#include "warehouse/BuildingStorageVO.h"

namespace korvadia {

void wireWarehouse(Wiring& wiring) {
    wiring.signal<StorageDataSignal>();
    wiring.model<BuildingStorageModel>();
}

}  // namespace korvadia
