/*
 * Drives the tutorial guide by signals: it shows the guide at a target, locks the screen during a
 * quest animation, and hides the guide when guidance ends or the world is logged out. A timer
 * started with each lock sends the unlock signal itself if the screen is still locked when it
 * ends.
 */
#include "core/Timer.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/quests/QuestModel.h"
#include "screens/quests/TutorialGuideUI.h"
#include "ui/Kit.h"
#include "ui/guidance/GuidanceSignals.h"
#include "ui/guidance/TutorialGuidanceEventMap.h"

namespace korvadia {

class TutorialGuideMediator : public Mediator {
    void onRegister() override {
        using Told = QuestSignalMap;
        _view->on(TutorialGuidanceEventMap::HIDE_GUIDES, this, &TutorialGuideMediator::onHideGuidesTriggered);
        _setPosition->add(this, &TutorialGuideMediator::onSetPosition);
        _questSignals->add(Told::LOCK_SCREEN_FOR_QUEST_ANIMATION, this, [this] {
            _view->onLockScreen();
            _longestLock.start(LONGEST_LOCK_MS);
        });
        _questSignals->add(Told::UNLOCK_SCREEN_AFTER_QUEST_ANIMATION, this, [this] { _view->onUnlockScreen(); });
        _guidanceFinished->add(this, &TutorialGuideMediator::onTutorialGuidanceDisabled);
        _resets->registerForWorldLogoutReset(this, &TutorialGuideMediator::onTutorialGuidanceDisabled);
    }

    void onSetPosition(const GuideProperties& properties) {
        // The guide needs both a target and enabled guidance to be seen, but it gets the new
        // properties even while hidden.
        _view->set_visible(properties.target && _quests->get_isGuidanceEnabledForUser());
        _view->update(properties);
    }

    void onTutorialGuidanceDisabled() {
        // The view is unlocked directly here, so the timer has nothing left to do.
        _longestLock.stop();
        _view->onUnlockScreen();
        _view->stopTweens();
        _view->set_visible(false);
    }

    void onHideGuidesTriggered() {
        const auto dialog =
            make<DialogData>(_gettext("Hide guides"), _gettext("Do you really want to hide the guides permanently?"));
        dialog->callback = {&*_quests, &QuestModel::disableTutorialGuidance};
        _showDialog->dispatch(dialog);
    }

    // Unlocks the screen after a while, in case that the event that should do it never comes.
    void endLongLock() {
        if (!_view->get_isLocked()) return;
        // While a reward is flying the wait starts over. If it lands after 7 seconds and no other
        // unlock comes, the screen is freed at 10.
        if (_quests->isRewardFlying) return _longestLock.start(LONGEST_LOCK_MS);
        // Sent as a signal, so that other listeners hear of it too; the listener in onRegister()
        // unlocks the view.
        _questSignals->dispatch(QuestSignalMap::UNLOCK_SCREEN_AFTER_QUEST_ANIMATION);
    }

    static constexpr double LONGEST_LOCK_MS = 5000;
    Timer _longestLock{this, &TutorialGuideMediator::endLongLock};
    Inject<QuestModel> _quests;
    Inject<QuestSignalMap> _questSignals;
    Inject<ResetManager> _resets;
    Inject<SetQuestPositionSignal> _setPosition;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TutorialGuidanceFinishedSignal> _guidanceFinished;
    Inject<TutorialGuideUI> _view;
};

void wireTutorialGuide(Wiring& wiring) { wiring.hud<TutorialGuideUI, TutorialGuideMediator>(HudPlace::TUTORIAL_GUIDE); }

}  // namespace korvadia
