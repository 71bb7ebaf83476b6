/*
 * Registers the temple's model with the wiring it is given.
 */
#include "foundation/Wiring.h"

#include "models/temple/BuildingTempleModel.h"

namespace korvadia {

void wireTemple(Wiring& wiring) { wiring.model<BuildingTempleModel>(); }

}  // namespace korvadia
