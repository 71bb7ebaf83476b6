/*
 * Registers the wheel's signal and models and enters its classes in the shared registries for
 * announcements, happenings, initial data and updates. One class can stand in several of them:
 * WheelCollectionModel is a model, is listed under the events and also answers to an update key.
 */
#include "foundation/Wiring.h"
#include "messages/Announcements.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/wheel/CalendarModel.h"
#include "models/wheel/WheelHappening.h"
#include "models/wheel/WheelHappeningModels.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireWheel(Wiring& wiring) {
    wiring.signal<WheelHappeningErrorSignal>();
    wiring.model<CalendarModel>();
    wiring.model<WheelCollectionModel>();
    wiring.model<WheelHappeningCostModifierModel>();
    wiring.model<WheelHappeningSpotsModel>();
    wiring.entry<Announcements>([](Announcements& all) { all.add<WheelCollectionModel>(Announcements::EVENTS); });
    wiring.entry<DataHappeningsFactory>([](DataHappeningsFactory& kinds) {
        // Both benefit types lead to the same class, so the class alone does not tell them apart.
        for (const auto type : {DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_WHEEL,
                                DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_WHEEL_NWOT})
            kinds.add(type, classOf<WheelHappening>);
    });
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<CalendarModel>(InitialDataReceivers::CALENDAR); });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        // The keys differ from the class names, so renaming a class must leave its string as it
        // is.
        models.add("AdventSpot", classOf<WheelHappeningSpotsModel>);
        models.add("AdventTree", classOf<WheelCollectionModel>);
        models.add("AdventCostModifier", classOf<WheelHappeningCostModifierModel>);
    });
}

}  // namespace korvadia
