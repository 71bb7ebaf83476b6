/*
 * Ties the signals for changes in buildings, premium features, researches and the town each to its
 * own command, registers the building models, and lists them with the holder of updatable models.
 */
#include "foundation/Wiring.h"
#include "models/academy/ResearchesModel.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/premium/PremiumRequestSignals.h"
#include "models/town/TownSignals.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireBuildings(Wiring& wiring) {
    wiring.command<BuildingUpdateSignal, UpdateBuildingBuildDataOnBuildingUpdateCommand>();
    wiring.command<PremiumFeatureUpdateSignal, UpdateBuildingBuildDataOnPremiumUpdateCommand>();
    wiring.command<ResearchesUpdateSignal, UpdateBuildingBuildDataOnResearchUpdateCommand>();
    wiring.command<TownUpdateSignal, UpdateBuildingBuildDataOnTownUpdateCommand>();

    wiring.model<BuildingBuildDataModel>();
    wiring.model<BuildingOrderModel>();
    wiring.model<BuildingsModel>();
    // Each model is entered by its class under a text name. A new model here needs both its
    // registration above and an entry in this list.
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("Buildings", classOf<BuildingsModel>);
        models.add("BuildingOrder", classOf<BuildingOrderModel>);
        models.add("BuildingBuildData", classOf<BuildingBuildDataModel>);
    });
}

}  // namespace korvadia
