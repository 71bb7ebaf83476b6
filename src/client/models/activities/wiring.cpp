/*
 * Registers the signals and models of the activities and ties two of the models to the names of
 * their server data.
 */
#include "foundation/Wiring.h"

#include "models/activities/ActivitiesCommandsModel.h"
#include "models/activities/ActivitiesModel.h"
#include "models/activities/AttackNotificationSignals.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireActivities(Wiring& wiring) {
    wiring.signal<ActivitiesSignalMap>();
    wiring.signal<AttackNotificationSignals>();
    wiring.model<ActivitiesCommandsModel>();
    wiring.model<ActivitiesModel>();
    wiring.model<CommandsMenuBubbleModel>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("CommandsMenuBubble", classOf<CommandsMenuBubbleModel>);
        // This name belongs to ActivitiesModel; the similar "CommandsMenuBubble" leads to the
        // model with the commands of each town.
        models.add("menu_bubble", classOf<ActivitiesModel>);
    });
}

}  // namespace korvadia
