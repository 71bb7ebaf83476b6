/*
 * Registers the forum's overview signal and its model with the given wiring.
 */
#include "foundation/Wiring.h"

#include "models/forum/AllianceForumModel.h"

namespace korvadia {

void wireForum(Wiring& wiring) {
    wiring.signal<AllianceForumOverviewSignal>();
    wiring.model<AllianceForumModel>();
}

}  // namespace korvadia
