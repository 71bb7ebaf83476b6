/*
 * Registers the quest signals, models and the welcome command with the wiring, and connects the
 * models to the services that feed them. The initial data reaches each of the three models under
 * its own key, and later records reach two of them by the name of their class. QuestModel is also
 * entered among the announcements.
 */
#include "foundation/Wiring.h"
#include "messages/Announcements.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/QuestSignals.h"
#include "models/quests/WelcomeQuest.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireQuests(Wiring& wiring) {
    // Dispatching the signal is what runs the command; nothing here calls it directly.
    wiring.command<HideWelcomeScreenSignal, HideWelcomeScreenCommand>();
    wiring.signal<IslandQuestSignalMap>();
    wiring.signal<IslandQuestUpdateSignal>();
    wiring.signal<ProgressableStatusUpdateSignal>();
    wiring.signal<QuestSignalMap>();
    wiring.signal<RewardsSignalMap>();
    wiring.signal<SetQuestPositionSignal>();
    wiring.signal<StartGuidanceSignal>();
    wiring.signal<ValidateQuestGuidesSignal>();
    wiring.model<IslandQuestsModel>();
    wiring.model<ProgressableStatusModel>();
    wiring.model<QuestModel>();
    wiring.entry<Announcements>([](Announcements& all) { all.add<QuestModel>(Announcements::QUESTS); });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.follow("IslandQuest", classOf<IslandQuestsModel>);
        // The name is that of the record, not of the model: records called "TutorialQuest" go to
        // QuestModel.
        models.follow("TutorialQuest", classOf<QuestModel>);
    });
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        receivers.add<IslandQuestsModel>(InitialDataReceivers::ISLAND_QUESTS);
        receivers.add<QuestModel>(InitialDataReceivers::QUESTS);
        // ProgressableStatusModel gets initial data only; it isn't entered above as a follower of
        // records.
        receivers.add<ProgressableStatusModel>(InitialDataReceivers::QUEST_PROGRESS);
    });
}

}  // namespace korvadia
