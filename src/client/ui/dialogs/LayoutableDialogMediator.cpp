/*
 * Hides the dialog when its close button is tapped, or when a heartbeat finds that isDue() has
 * turned false; both ways end in close(), which dispatches the hide signal.
 */
#include "ui/dialogs/LayoutableDialogMediator.h"

#include "messages/ShowDialogSignal.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/dialogs/LayoutableDialog.h"

namespace korvadia {

void LayoutableDialogMediator::onRegister() {
    _view->on(LayoutableDialog::CLOSE_BUTTON_EVENT, this, &LayoutableDialogMediator::close);
    _heartbeat->add(this, [this] {
        if (!_view->isDue()) close();
    });
}

void LayoutableDialogMediator::close() { _hideDialog->dispatch(); }

}  // namespace korvadia
