/*
 * Registers the wall's data signal and model with the wiring.
 */
#include "core/Wiring.h"

#include "wall/BuildingWallModel.h"

namespace korvadia {

void wireWall(Wiring& wiring) {
    wiring.signal<WallDataSignal>();
    wiring.model<BuildingWallModel>();
}

}  // namespace korvadia
