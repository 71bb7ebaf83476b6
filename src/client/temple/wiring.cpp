/*
 * Registers BuildingTempleModel as a model, and binds no signals.
 */
#include "core/Wiring.h"

#include "temple/BuildingTempleModel.h"

namespace korvadia {

void wireTemple(Wiring& wiring) { wiring.model<BuildingTempleModel>(); }

}  // namespace korvadia
