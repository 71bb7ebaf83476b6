/*
 * Short commands that pass errors and the player's answers on to the error manager, or show an
 * exception in a dialog.
 */
#include "server/ErrorCommands.h"

#include "dialogs/DialogData.h"
#include "dialogs/ShowDialogSignal.h"
#include "foundation/Underscore.h"
#include "server/AError.h"
#include "server/ErrorManager.h"

namespace korvadia {

void HandleErrorCommand::execute(Ref<AError> error) { _errors->handleError(error); }

// Maps the pressed button's target to its handler; an unknown target does nothing.
void HandleErrorRespondCommand::execute(std::string_view target) {
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_OK) _errors->handleOkButtonRequests();
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_CANCEL) _errors->handleCancelButtonRequests();
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_CALLBACK) _errors->handleCallbackButtonRequests();
}

// Hiding an error counts as pressing cancel.
void HideErrorCommand::execute() { _errors->handleCancelButtonRequests(); }

void ShowErrorDialogCommand::execute(const std::exception& error) {
    auto dialog = make<DialogData>(_gettext("Error"), error.what());
    // The dialog shows neither a confirm nor a cancel button.
    dialog->isConfirmShown = dialog->isCancelShown = false;
    _showDialog->dispatch(dialog);
}

}  // namespace korvadia
