/*
 * Passes dialog requests to the view manager and the player's response back to the dialog's data.
 */
#include "dialogs/DialogCommands.h"

#include "dialogs/DialogData.h"
#include "navigation/ViewstateManager.h"

namespace korvadia {

void ShowDialogCommand::execute(Ref<DialogData> data) { _viewManager->showDialog(data); }

void HandleDialogRespondCommand::execute(std::string_view type, Ref<DialogData> data) {
    // Hidden before the answer runs, because the answer may ask for another dialog at once.
    _viewManager->hideDialog();
    if (type == DialogRespondSignal::CONFIRM) data->confirm();
    if (type == DialogRespondSignal::CANCEL) data->cancelCallback();
}

}  // namespace korvadia
