/*
 * Registers the special buildings' model and the signal for its data.
 */
#include "core/Wiring.h"

#include "special/SpecialBuildingsModel.h"

namespace korvadia {

void wireSpecial(Wiring& wiring) {
    wiring.signal<SpecialBuildingDataSignal>();
    wiring.model<SpecialBuildingsModel>();
}

}  // namespace korvadia
