#include "core/Wiring.h"

#include "player/PlayerModel.h"
#include "player/PlayerSettingsModel.h"

namespace korvadia {

void wirePlayer(Wiring& wiring) {
    wiring.model<PlayerModel>();
    wiring.model<PlayerSettingsModel>();
}

}  // namespace korvadia
