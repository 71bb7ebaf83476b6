#include "core/Wiring.h"

#include "map/JumpToCoordinatesSignal.h"
#include "map/StaticMapDataModel.h"
#include "map/StaticMapDataService.h"

namespace korvadia {

void wireMap(Wiring& wiring) {
    wiring.signal<JumpToActiveCitySignal>();
    wiring.signal<JumpToCoordinatesSignal>();
    wiring.service<StaticMapDataService>();
    wiring.model<StaticMapDataModel>();
}

}  // namespace korvadia
