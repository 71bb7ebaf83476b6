/*
 * Hides the current dialog through the view manager when the view sends its close event, which
 * onRegister listens for.
 */
#include "dialogs/LayoutableDialogMediator.h"

#include "dialogs/LayoutableDialog.h"
#include "navigation/ViewstateManager.h"

namespace korvadia {

void LayoutableDialogMediator::onRegister() {
    _view->on(LayoutableDialog::CLOSE_BUTTON_EVENT, this, &LayoutableDialogMediator::close);
}

void LayoutableDialogMediator::close() { _viewManager->hideDialog(); }

}  // namespace korvadia
