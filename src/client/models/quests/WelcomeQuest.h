#pragma once

#include "core/Command.h"
#include "core/Inject.h"
#include "messages/NavigationObject.h"

namespace korvadia {

class QuestModel;

// Leads to the pop-up that greets a new player. It shows a quest that doesn't exist on the server.
struct WelcomeInterstitialNavigationCreator {
    static Ref<NavigationVO> createWelcomeInterstitialNavigationObject();
};

// Opens the first quest in place of the welcome.
class HideWelcomeScreenCommand : public Command {
public:
    void execute();

private:
    Inject<NavigationSignal> _navigate;
    Inject<QuestModel> _quests;
};

}  // namespace korvadia
