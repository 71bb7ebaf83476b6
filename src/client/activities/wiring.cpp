#include "core/Wiring.h"

#include "activities/CommandsMenuBubbleModel.h"
#include "server/UpdatableModelHolder.h"

namespace korvadia {

void wireActivities(Wiring& wiring) {
    wiring.model<CommandsMenuBubbleModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("CommandsMenuBubble", classOf<CommandsMenuBubbleModel>); });
}

}  // namespace korvadia
