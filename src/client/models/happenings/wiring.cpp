/*
 * Enters the event models and their factories in the game's wiring. The models get their data by
 * two ways: HappeningModel and InfoPageModel are entered as receivers of the initial data, the
 * others that hold server data under the names of their records. Three models also take part in
 * the announcements.
 */
#include "foundation/Wiring.h"
#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/Announcements.h"
#include "models/happenings/CollectedItems.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "models/happenings/InfoPageModel.h"
#include "models/happenings/MermaidModel.h"
#include "models/happenings/SpawnHappeningModels.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireHappenings(Wiring& wiring) {
    wiring.model<CollectedIngredientsModel>();
    wiring.model<CollectedItemsModel>();
    wiring.model<HappeningModel>();
    wiring.model<InfoPageModel>();
    wiring.model<MermaidModel>();
    wiring.model<PersistentStorageEventHelper>();
    wiring.model<SpawnHappeningGeneralModel>();
    wiring.model<SpawnHappeningMissionsModel>();
    // Both factories start without classes; features add theirs through wiring.entry, as
    // wireCollectionHappenings does.
    wiring.factory<DataHappeningsFactory>();
    wiring.factory<DataInfoPageFactory>();
    wiring.entry<Announcements>([](Announcements& all) {
        all.add<HappeningModel>(Announcements::EVENTS);
        all.add<InfoPageModel>(Announcements::EVENTS);
        all.add<MermaidModel>(Announcements::EVENTS);
    });
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        // InfoPageModel::initialize asks HappeningModel for the active event, so the HAPPENINGS
        // stage has to come before INFO_PAGES.
        receivers.add<HappeningModel>(InitialDataReceivers::HAPPENINGS);
        receivers.add<InfoPageModel>(InitialDataReceivers::INFO_PAGES);
    });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("CollectedItem", classOf<CollectedItemsModel>);
        models.add("EasterDroppedIngredient", classOf<CollectedIngredientsModel>);
        // MermaidModel::read passes the same name to TimableController when it awaits the start of
        // a visit.
        models.add("Mermaid", classOf<MermaidModel>);
        models.add("Spawn", classOf<SpawnHappeningGeneralModel>);
        models.add("SpawnMission", classOf<SpawnHappeningMissionsModel>);
    });
}

}  // namespace korvadia
