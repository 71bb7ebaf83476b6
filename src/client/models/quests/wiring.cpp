#include "foundation/Wiring.h"

#include "models/quests/QuestModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireQuests(Wiring& wiring) {
    wiring.model<QuestModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("TutorialQuest", classOf<QuestModel>); });
}

}  // namespace korvadia
