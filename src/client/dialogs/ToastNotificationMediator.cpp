/*
 * Passes toast requests and language changes to the toast view, holds back plain messages during
 * tutorial guidance, and ends the loading display when an error comes.
 */
#include "dialogs/ToastNotificationMediator.h"

#include "account/MarketModel.h"
#include "dialogs/LoadingUISignal.h"
#include "dialogs/ToastNotificationSignal.h"
#include "dialogs/UIToastNotification.h"
#include "quests/QuestModel.h"

namespace korvadia {

void ToastNotificationMediator::onRegister() {
    _toast->add(this, &ToastNotificationMediator::onShowToast);
    _changeLanguage->add(this, &ToastNotificationMediator::onChangeLanguage);
}

void ToastNotificationMediator::onShowToast(const std::string& msg, bool isError, int displayTimeInMs) {
    if (!isError && _quests->isTutorialGuidanceActive) return;
    // A negative time asks for the default; 0 is passed on as it is.
    if (displayTimeInMs < 0) displayTimeInMs = ToastNotificationSignal::TOAST_DISPLAY_TIME_MS;
    _view->setToastData({msg, isError, displayTimeInMs});
    if (isError) _loader->dispatch(false);
}

void ToastNotificationMediator::onChangeLanguage() { _view->onChangeLanguage(); }

}  // namespace korvadia
