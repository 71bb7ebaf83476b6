/*
 * Builds the welcome pop-up around a quest made on the device, and later replaces that pop-up with
 * the first real quest from QuestModel, or closes it if there is none.
 */
#include "models/quests/WelcomeQuest.h"

#include "messages/ViewStates.h"
#include "models/quests/DataQuests.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"

namespace korvadia {

Ref<NavigationVO> WelcomeInterstitialNavigationCreator::createWelcomeInterstitialNavigationObject() {
    const auto quest = make<TutorialQuest>(DataQuests::getQuestByQuestKey(DataQuests::WELCOME));
    quest->set_dynamicData(DataQuests::getDynamicDataForWelcomeQuest());
    // Has to follow set_dynamicData, which overwrites the state with the one in the record.
    quest->state = QuestState::RUNNING;
    return make<NavigationVO>(ViewStates::QUEST_WELCOME_INTERSTITIAL, quest);
}

void HideWelcomeScreenCommand::execute() {
    const auto first = _quests->getQuestByProgressableId(DataQuests::START_QUEST);
    // the quest was done on another device meanwhile
    if (!first) return _navigate->to(ViewStates::CLOSE_POP_UP_SCREEN);
    // The view depends on the quest's current state, so the first quest may open in a different
    // screen than a running one would.
    _navigate->to(QuestModel::getViewStateByQuest(*first), first);
}

}  // namespace korvadia
