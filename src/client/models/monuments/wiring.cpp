/*
 * Registers the special buildings model and the signal that carries the server's answer.
 */
#include "foundation/Wiring.h"

#include "models/monuments/SpecialBuildingsModel.h"

namespace korvadia {

void wireMonuments(Wiring& wiring) {
    wiring.signal<SpecialBuildingDataSignal>();
    wiring.model<SpecialBuildingsModel>();
}

}  // namespace korvadia
