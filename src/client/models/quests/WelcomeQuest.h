#pragma once

#include "core/Command.h"
#include "core/Inject.h"
#include "messages/NavigationObject.h"

namespace korvadia {

class QuestModel;

// The way to the pop-up that greets a new player. It shows a quest that only the client knows.
struct WelcomeInterstitialNavigationCreator {
    static Ref<NavigationVO> createWelcomeInterstitialNavigationObject();
};

// Leads on to the first quest.
class HideWelcomeScreenCommand : public Command {
public:
    void execute();

private:
    Inject<NavigationSignal> _navigate;
    Inject<QuestModel> _quests;
};

}  // namespace korvadia
