/*
 * Ties the quest pop-up to the quest model: it closes the pop-up when the quest shown there is
 * running again, and asks for the guides to be checked after each quest update.
 */
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "screens/quests/BaseQuestScreenMediator.h"
#include "ui/Kit.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

class QuestScreenMediator : public BaseQuestScreenMediator {
    void onRegister() override {
        // The screen needs this flag before its first refresh, so it is set ahead of the base
        // class's work.
        screen().guidesInactive = questModel->get_isGuidanceDisabled();
        BaseQuestScreenMediator::onRegister();
    }

    void onQuestUpdated(const TutorialQuest* changed) override {
        BaseQuestScreenMediator::onQuestUpdated(changed);
        // the reward isn't due any more, the tasks have to be done again
        if (changed && changed == screen().get_quest().get() && changed->get_isRunning())
            navSignal->to(ViewStates::CLOSE_POP_UP_SCREEN);
        _validateQuestGuides->dispatch();
    }

    Inject<ValidateQuestGuidesSignal> _validateQuestGuides;
};

void wireQuestScreen(Wiring& wiring) { wiring.popUp<QuestScreen, QuestScreenMediator>(ViewStates::QUEST_SCREEN); }

}  // namespace korvadia
