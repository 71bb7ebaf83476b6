/*
 * Registers the wall's data signal and its model with the given wiring.
 */
#include "foundation/Wiring.h"

#include "models/wall/BuildingWallModel.h"

namespace korvadia {

void wireWall(Wiring& wiring) {
    wiring.signal<WallDataSignal>();
    wiring.model<BuildingWallModel>();
}

}  // namespace korvadia
