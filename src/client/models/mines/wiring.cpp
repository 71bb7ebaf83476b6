/*
 * Registers the signal and the model for the production of resource buildings.
 */
#include "foundation/Wiring.h"

#include "models/mines/ResourceBuildingsModel.h"

namespace korvadia {

void wireMines(Wiring& wiring) {
    wiring.signal<ResourceBuildingSignal>();
    wiring.model<ResourceBuildingsModel>();
}

}  // namespace korvadia
