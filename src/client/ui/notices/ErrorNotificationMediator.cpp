/*
 * Carries the target of a tapped error button, unchanged, from the error view to the signal for
 * responses.
 */
#include "ui/notices/ErrorNotificationMediator.h"

#include "messages/ErrorSignals.h"
#include "ui/notices/UIErrorNotification.h"

namespace korvadia {

void ErrorNotificationMediator::onRegister() {
    _view->onErrorButtonClicked.add(this, &ErrorNotificationMediator::onErrorButtonClicked);
}

void ErrorNotificationMediator::onErrorButtonClicked(std::string_view target) { _respond->dispatch(target); }

}  // namespace korvadia
