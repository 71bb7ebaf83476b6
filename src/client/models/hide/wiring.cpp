/*
 * Registers the hide signal map and the building hide model with the wiring.
 */
#include "foundation/Wiring.h"

#include "models/hide/BuildingHideModel.h"
#include "models/hide/HideSignalMap.h"

namespace korvadia {

void wireHide(Wiring& wiring) {
    wiring.signal<HideSignalMap>();
    wiring.model<BuildingHideModel>();
}

}  // namespace korvadia
