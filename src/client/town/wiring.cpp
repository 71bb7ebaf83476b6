/*
 * Registers the town feature's signals, commands and models, and enters the models with the
 * holders that pass them their data. StaticGameData goes to InitialDataReceivers, the other seven
 * models to UpdatableModelHolder. A new model that takes updates therefore needs two lines: one
 * among the models and one in the holder's list.
 */
#include "core/Wiring.h"

#include "activities/CommandsMenuBubbleModel.h"
#include "gods/GodsModel.h"
#include "map/JumpToCoordinatesSignal.h"
#include "premium/PremiumRequestSignals.h"
#include "quests/QuestModel.h"
#include "server/InitialDataReceivers.h"
#include "server/UpdatableModelHolder.h"
#include "town/BuildingBuildDataModel.h"
#include "town/BuildingOrderModel.h"
#include "town/BuildingsModel.h"
#include "town/Celebrations.h"
#include "town/CheckResourceOverflow.h"
#include "town/ResearchesModel.h"
#include "town/ShowConquestDetailsSignal.h"
#include "town/StaticGameData.h"
#include "town/TownCommands.h"
#include "town/TownModel.h"

namespace korvadia {

void wireTown(Wiring& wiring) {
    wiring.signal<ShowConquestDetailsSignal>();
    wiring.signal<TownActivitiesSignal>();
    wiring.signal<TownSignalMap>();
    wiring.signal<TownSortingChangedSignal>();

    wiring.command<ActiveTownChangedSignal, OnActiveTownChangedCommand>();
    // The build data hang on four signals, each with a command of its own: those of buildings,
    // premium features, researches and the town.
    wiring.command<BuildingUpdateSignal, UpdateBuildingBuildDataOnBuildingUpdateCommand>();
    wiring.command<ChangeActiveTownSignal, ChangeActiveTownCommand>();
    wiring.command<CheckResourceOverflowSignal, CheckResourceOverflowCommand>();
    wiring.command<JumpToActiveCitySignal, JumpToActiveCityCommand>();
    wiring.command<PremiumFeatureUpdateSignal, UpdateBuildingBuildDataOnPremiumUpdateCommand>();
    wiring.command<ResearchesUpdateSignal, UpdateBuildingBuildDataOnResearchUpdateCommand>();
    wiring.command<SetActiveTownAndGotoOverviewSignal, SetActiveTownAndGotoOverviewCommand>();
    wiring.command<SetActiveTownSignal, SetActiveTownCommand>();
    wiring.command<TownUpdateSignal, UpdateBuildingBuildDataOnTownUpdateCommand>();

    wiring.model<BuildingBuildDataModel>();
    wiring.model<BuildingOrderModel>();
    wiring.model<BuildingsModel>();
    wiring.model<CelebrationsModel>();
    wiring.model<ResearchOrderModel>();
    wiring.model<ResearchesModel>();
    wiring.model<StaticGameData>();
    wiring.model<TownModel>();

    // Entered under STATIC_DATA; StaticGameData in turn passes what it gets to the tables of
    // units, buildings, researches and wonders.
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<StaticGameData>(InitialDataReceivers::STATIC_DATA); });
    // The keys are strings of their own and don't follow the class names: CelebrationsModel is
    // entered as "Celebration". Renaming a class must leave its key as it is.
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("Town", classOf<TownModel>);
        models.add("Buildings", classOf<BuildingsModel>);
        models.add("BuildingOrder", classOf<BuildingOrderModel>);
        models.add("BuildingBuildData", classOf<BuildingBuildDataModel>);
        models.add("Researches", classOf<ResearchesModel>);
        models.add("ResearchOrder", classOf<ResearchOrderModel>);
        models.add("Celebration", classOf<CelebrationsModel>);
    });
}

}  // namespace korvadia
