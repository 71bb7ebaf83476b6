/*
 * Passes errors and the buttons pressed on their notices to `ErrorManager`, and turns an exception
 * into an error that can be shown.
 */
#include "server/errors/ErrorCommands.h"

#include "messages/AError.h"
#include "messages/ErrorSignals.h"
#include "server/errors/ErrorManager.h"

namespace korvadia {

void HandleErrorCommand::execute(Ref<AError> error) { _errors->handleError(error); }

void HandleErrorRespondCommand::execute(std::string_view target) {
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_OK) _errors->handleOkButtonRequests();
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_CANCEL) _errors->handleCancelButtonRequests();
    if (target == ErrorNotificationButtonData::BUTTON_TARGET_CALLBACK) _errors->handleCallbackButtonRequests();
}

// Hiding counts as pressing Cancel, with all its effects: for some errors, that logs the player
// out of the world.
void HideErrorCommand::execute() { _errors->handleCancelButtonRequests(); }

void ShowErrorDialogCommand::execute(const std::exception& error) {
    const auto notice = make<AError>();
    notice->copytextKey = error.what();
    notice->isCopyTextTranslated = true;
    _errorSignal->dispatch(notice);
}

}  // namespace korvadia
