#include "ui/dialogs/LayoutableDialogMediator.h"

#include "messages/ShowDialogSignal.h"
#include "ui/dialogs/LayoutableDialog.h"

namespace korvadia {

void LayoutableDialogMediator::onRegister() {
    _view->on(LayoutableDialog::CLOSE_BUTTON_EVENT, this, &LayoutableDialogMediator::close);
}

void LayoutableDialogMediator::close() { _hideDialog->dispatch(); }

}  // namespace korvadia
