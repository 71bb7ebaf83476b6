/*
 * Passes toast requests from the signal to the view, after filtering them and filling in a missing
 * display time. The view does the showing and the waiting; the mediator keeps no toasts itself. It
 * also tells the view of a change of language and of a coming logout.
 */
#include "foundation/Wiring.h"
#include "messages/ChangeLanguageSignal.h"
#include "messages/LogoutSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "models/quests/QuestModel.h"
#include "ui/notices/UIToastNotification.h"

namespace korvadia {

// While the player is guided through a quest, only errors are shown.
class ToastNotificationMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onShowToast(const std::string& msg, bool isError, int displayTimeInMs);
    void onChangeLanguage();

    Inject<ChangeLanguageSignal> _changeLanguage;
    Inject<PreLogoutSignal> _logout;
    Inject<QuestModel> _quests;
    Inject<ToastNotificationSignal> _toast;
    Inject<UIToastNotification> _view;
};

void ToastNotificationMediator::onRegister() {
    _toast->add(this, &ToastNotificationMediator::onShowToast);
    _changeLanguage->add(this, &ToastNotificationMediator::onChangeLanguage);
    // Toasts still waiting belong to the session that is about to end.
    _logout->add(this, [this] { _view->dropWaiting(); });
}

void ToastNotificationMediator::onShowToast(const std::string& msg, bool isError, int displayTimeInMs) {
    // What is held back here is lost, not shown after the guidance.
    if (!isError && _quests->get_isTutorialGuidanceActive()) return;
    // Any negative time asks for the default, while 0 is passed on as it is.
    if (displayTimeInMs < 0) displayTimeInMs = ToastNotificationSignal::TOAST_DISPLAY_TIME_MS;
    _view->setToastData({msg, isError, displayTimeInMs});
}

void ToastNotificationMediator::onChangeLanguage() { _view->onChangeLanguage(); }

void wireToasts(Wiring& wiring) { wiring.mediator<UIToastNotification, ToastNotificationMediator>(); }

}  // namespace korvadia
