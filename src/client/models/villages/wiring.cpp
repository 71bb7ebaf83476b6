#include "foundation/Wiring.h"
#include "models/villages/AttackSpotModel.h"
#include "models/villages/AttackSpotSwitchStateCommand.h"
#include "models/villages/BattlepointsModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/UpdatableFarmtownModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireVillages(Wiring& wiring) {
    wiring.signal<FarmtownClaimStatusChangedSignal>();
    wiring.command<AttackSpotIconSignal, AttackSpotSwitchStateCommand>();
    wiring.model<AttackSpotModel>();
    wiring.model<BattlepointsModel>();
    wiring.model<FarmtownRelationsModel>();
    wiring.model<UpdatableFarmtownModel>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("FarmTownPlayerRelation", classOf<FarmtownRelationsModel>);
        models.add("PlayerAttackSpot", classOf<AttackSpotModel>);
        models.add("PlayerKillpoints", classOf<BattlepointsModel>);
        models.add("UpdatableFarmtowns", classOf<UpdatableFarmtownModel>);
    });
}

}  // namespace korvadia
