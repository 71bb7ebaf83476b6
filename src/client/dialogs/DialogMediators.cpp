/*
 * Carries events from the dialog and error views to signals or the view manager, and signals back
 * to the loading and toast views. Each mediator adds its listeners in onRegister, and everything
 * else runs from those callbacks. A confirm or cancel only goes out as a signal with the dialog's
 * data, while a close or an action hides the dialog here. An error toast also ends the loading
 * display, through the same signal that LoadingUIMediator listens to.
 */
#include "dialogs/DialogMediators.h"

#include "account/MarketModel.h"
#include "dialogs/DialogCommands.h"
#include "dialogs/FlexibleDialog.h"
#include "dialogs/LoadingUI.h"
#include "dialogs/LoadingUISignal.h"
#include "dialogs/ToastNotificationSignal.h"
#include "dialogs/UIErrorNotification.h"
#include "dialogs/UIToastNotification.h"
#include "navigation/ViewstateManager.h"
#include "server/ErrorSignals.h"
#include "sound/SoundSignal.h"

namespace korvadia {

void LayoutableDialogMediator::onRegister() {
    _view->on(LayoutableDialog::CLOSE_BUTTON_EVENT, this, &LayoutableDialogMediator::onClose);
}

void LayoutableDialogMediator::onClose() { _viewManager->hideDialog(); }

void FlexibleDialogMediator::onRegister() {
    _view->on(FlexibleDialog::CONFIRM_EVENT, this, &FlexibleDialogMediator::onConfirm);
    _view->on(FlexibleDialog::CANCEL_EVENT, this, &FlexibleDialogMediator::onCancel);
    _view->on(FlexibleDialog::ACTION_PACK_EVENT, this, &FlexibleDialogMediator::onAction);
    // The base adds the listener for the plain close event, which a dialog still sends when its
    // data have not given the close button another event.
    LayoutableDialogMediator::onRegister();
}

void FlexibleDialogMediator::onConfirm(Ref<DialogData> data) {
    _sound->dispatch({"001002_Bestaetigung_Version_01"});
    _respond->dispatch(DialogRespondSignal::CONFIRM, data);
}

void FlexibleDialogMediator::onCancel(Ref<DialogData> data) {
    _sound->dispatch({"001003_Abbruch_Version_01"});
    _respond->dispatch(DialogRespondSignal::CANCEL, data);
}

void FlexibleDialogMediator::onAction(Callable<> action) {
    _sound->dispatch({"001002_Bestaetigung_Version_01"});
    // Hidden before the action runs, because the action may ask for another dialog, and such a
    // request is dropped while one is still open.
    _viewManager->hideDialog();
    action();
}

void ErrorNotificationMediator::onRegister() {
    _view->onErrorButtonClicked.add(this, &ErrorNotificationMediator::onErrorButtonClicked);
}

void ErrorNotificationMediator::onErrorButtonClicked(std::string_view target) { _respond->dispatch(target); }

void LoadingUIMediator::onRegister() { _loader->add(this, &LoadingUIMediator::toggleVisibility); }

void LoadingUIMediator::toggleVisibility(bool isShown, double showingDelay) {
    _isCurrentlyLoading = isShown;
    // Zero is kept as a delay of its own; only a negative value, such as -1, becomes
    // STANDARD_DELAY, 0.4 seconds.
    _delay = showingDelay < 0 ? STANDARD_DELAY : showingDelay;
    updateVisibility();
}

void LoadingUIMediator::updateVisibility() {
    if (_isCurrentlyLoading)
        _view->show(_delay);
    else
        _view->hide();
}

void ToastNotificationMediator::onRegister() {
    _toast->add(this, &ToastNotificationMediator::onShowToast);
    _changeLanguage->add(this, &ToastNotificationMediator::onChangeLanguage);
}

void ToastNotificationMediator::onShowToast(const std::string& msg, bool isError, int displayTimeInMs) {
    _view->setToastData({msg, isError, displayTimeInMs});
    if (isError) _loader->dispatch(false);
}

void ToastNotificationMediator::onChangeLanguage() { _view->onChangeLanguage(); }

}  // namespace korvadia
