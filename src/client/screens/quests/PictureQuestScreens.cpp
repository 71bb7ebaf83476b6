/*
 * Shows two pop-ups with a large picture and one button: a greeting and a congratulation. Both
 * send the button's tap through collectRewardSignal, though no reward is collected; their
 * mediators answer it by hiding the welcome screen or closing the pop-up. The greeting is filled
 * from its quest, while the second screen has fixed texts and works without a quest.
 */
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/quests/QuestSignals.h"
#include "screens/quests/QuestScreen.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

// A quest without a reward: a large picture and a single button, which is the only way to go on.
class PictureQuestScreen : public QuestScreen {
protected:
    // Needs _additionalContent, so the subclasses call it after the base's initializeComponents.
    void addPicture(const std::string& name) {
        // its frame stands clear of the figure's
        _additionalContent->set_layout(column({.padding = {0, 0, scaled(12), 0}, .across = Align::center}));
        _additionalContent->add<AssetLoadedImage>(name)->set_touchable(false);
    }
    // The base isn't called here, because it reads the quest, and TutorialFinishedScreen works
    // without one.
    void setComponentVisibility() override {
        _titleBarCloseButton->set_visible(false);
        setRewardShown(false);
    }
    // Unlike the base, it asks nothing of the quest's state. The quest may be null, as the
    // mediators below don't use it.
    void onButtonClicked() override { collectRewardSignal.dispatch(get_quest()); }
};

// Helen greets a new player.
class QuestWelcomeScreen : public PictureQuestScreen {
    void initializeComponents() override {
        PictureQuestScreen::initializeComponents();
        addPicture("start_tutorial");
        _titleBarTitle->set_text(_gettext("Welcome"));
    }
    void setComponentVisibility() override {
        // The greeting has a quest, so the base's rules apply first; the close button and the
        // reward are then hidden over them.
        QuestScreen::setComponentVisibility();
        PictureQuestScreen::setComponentVisibility();
    }
};

class QuestWelcomeScreenMediator : public BaseMediator<QuestWelcomeScreen> {
    void onRegister() override {
        _view->collectRewardSignal.add(this, [this] { _hideWelcomeScreen->dispatch(); });
    }
    Inject<HideWelcomeScreenSignal> _hideWelcomeScreen;
};

// Congratulates the player after the first quests.
class TutorialFinishedScreen : public PictureQuestScreen {
    void initializeComponents() override {
        PictureQuestScreen::initializeComponents();
        addPicture("gratulations_picture");
    }
    // Replaces the base's version, which would stop at the missing quest. For that reason it has
    // to call setComponentVisibility itself.
    void refreshData() override {
        showTexts(_gettext("Congratulations!"),
                  _gettext("You have indeed proven yourself a worthy ruler.") + "\n\n" +
                      _gettext("But before you can establish a flourishing empire, you should pursue further quests in "
                               "order to transform your city into a bastion of your power!"),
                  "npc_helen");
        _button->set_label(_gettext("Continue"));
        setComponentVisibility();
    }
};

class TutorialFinishedScreenMediator : public BaseMediator<TutorialFinishedScreen> {
    void onRegister() override {
        _view->collectRewardSignal.add(this, [this] { _navigate->to(ViewStates::CLOSE_POP_UP_SCREEN); });
    }
    Inject<NavigationSignal> _navigate;
};

void wirePictureQuestScreens(Wiring& wiring) {
    wiring.popUp<QuestWelcomeScreen, QuestWelcomeScreenMediator>(ViewStates::QUEST_WELCOME_INTERSTITIAL);
    wiring.popUp<TutorialFinishedScreen, TutorialFinishedScreenMediator>(ViewStates::TUTORIAL_FINISHED_SCREEN);
}

}  // namespace korvadia
