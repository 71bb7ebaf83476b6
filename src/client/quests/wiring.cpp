/*
 * Registers QuestModel and adds its class to UpdatableModelHolder under "TutorialQuest", a key
 * that differs from the class name.
 */
#include "core/Wiring.h"

#include "quests/QuestModel.h"
#include "server/UpdatableModelHolder.h"

namespace korvadia {

void wireQuests(Wiring& wiring) {
    wiring.model<QuestModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("TutorialQuest", classOf<QuestModel>); });
}

}  // namespace korvadia
