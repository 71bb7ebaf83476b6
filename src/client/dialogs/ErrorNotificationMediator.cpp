/*
 * Sends the target of a clicked error button from the error view on to the respond signal,
 * unchanged and without closing the view.
 */
#include "dialogs/ErrorNotificationMediator.h"

#include "dialogs/UIErrorNotification.h"
#include "server/ErrorSignals.h"

namespace korvadia {

void ErrorNotificationMediator::onRegister() {
    _view->onErrorButtonClicked.add(this, &ErrorNotificationMediator::onErrorButtonClicked);
}

void ErrorNotificationMediator::onErrorButtonClicked(std::string_view target) { _respond->dispatch(target); }

}  // namespace korvadia
