/*
 * Registers the hide's signal map and the model that dispatches on it.
 */
#include "core/Wiring.h"

#include "hide/BuildingHideModel.h"
#include "hide/HideSignalMap.h"

namespace korvadia {

void wireHide(Wiring& wiring) {
    wiring.signal<HideSignalMap>();
    wiring.model<BuildingHideModel>();
}

}  // namespace korvadia
