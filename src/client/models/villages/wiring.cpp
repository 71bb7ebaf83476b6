/*
 * Makes the signals, the command and the models for villages known to the wiring, and then enters
 * models in two holders. Static models are entered by their class alone, updatable ones under a
 * string as well. ConquerModel and FarmTownModel are in neither holder.
 */
#include "foundation/Wiring.h"
#include "models/villages/AttackSpotModel.h"
#include "models/villages/AttackSpotSwitchStateCommand.h"
#include "models/villages/BattlepointsModel.h"
#include "models/villages/ConquerModel.h"
#include "models/villages/FarmTownModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "models/villages/UpdatableFarmtownModel.h"
#include "server/sync/StaticModelHolder.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireVillages(Wiring& wiring) {
    wiring.signal<FarmAssistantFarmtownResourcesUpdateSignal>();
    wiring.signal<FarmTownsSignalMap>();
    wiring.signal<FarmtownClaimStatusChangedSignal>();
    wiring.command<AttackSpotIconSignal, AttackSpotSwitchStateCommand>();
    wiring.model<AttackSpotModel>();
    wiring.model<BattlepointsModel>();
    wiring.model<ConquerModel>();
    wiring.model<DataFarmtowns>();
    wiring.model<FarmTownModel>();
    wiring.model<FarmtownRelationsModel>();
    wiring.model<StaticAttackSpotDataModel>();
    wiring.model<StaticFarmtownDataModel>();
    wiring.model<StaticTradeDataModel>();
    wiring.model<UpdatableFarmtownModel>();
    // A model that belongs in a holder is named twice, in the list above and in its holder, so a
    // new one needs both lines.
    wiring.entry<StaticModelHolder>([](StaticModelHolder& models) {
        models.add(classOf<DataFarmtowns>);
        models.add(classOf<StaticAttackSpotDataModel>);
        models.add(classOf<StaticFarmtownDataModel>);
        models.add(classOf<StaticTradeDataModel>);
    });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        // The names are plain strings that the compiler can't check, and they needn't match the
        // class: "PlayerKillpoints" leads to BattlepointsModel. Renaming a class must therefore
        // leave its string alone.
        models.add("FarmTownPlayerRelation", classOf<FarmtownRelationsModel>);
        models.add("PlayerAttackSpot", classOf<AttackSpotModel>);
        models.add("PlayerKillpoints", classOf<BattlepointsModel>);
        models.add("UpdatableFarmtowns", classOf<UpdatableFarmtownModel>);
    });
}

}  // namespace korvadia
