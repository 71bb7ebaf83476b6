#include "server/errors/ErrorCommands.h"

#include "foundation/texts/Underscore.h"
#include "messages/AError.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "server/errors/ErrorManager.h"

namespace korvadia {

void HandleErrorCommand::execute(Ref<AError> error) { _errors->handleError(error); }

void HandleErrorRespondCommand::execute(std::string_view target) {
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_OK) _errors->handleOkButtonRequests();
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_CANCEL) _errors->handleCancelButtonRequests();
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_CALLBACK) _errors->handleCallbackButtonRequests();
}

void HideErrorCommand::execute() { _errors->handleCancelButtonRequests(); }

void ShowErrorDialogCommand::execute(const std::exception& error) {
    auto dialog = make<DialogData>(_gettext("Error"), error.what());
    dialog->isConfirmShown = dialog->isCancelShown = false;
    _showDialog->dispatch(dialog);
}

}  // namespace korvadia
