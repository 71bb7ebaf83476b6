/*
 * Registers the resource buildings' signal and then their model.
 */
#include "core/Wiring.h"

#include "production/ResourceBuildingsModel.h"

namespace korvadia {

void wireProduction(Wiring& wiring) {
    wiring.signal<ResourceBuildingSignal>();
    wiring.model<ResourceBuildingsModel>();
}

}  // namespace korvadia
