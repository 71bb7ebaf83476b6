#include "shell/navigation/DialogCommands.h"

#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "shell/navigation/ViewstateManager.h"

namespace korvadia {

void ShowDialogCommand::execute(Ref<DialogData> data) { _viewManager->showDialog(data); }

void HideDialogCommand::execute() { _viewManager->hideDialog(); }

void HandleDialogRespondCommand::execute(std::string_view type, Ref<DialogData> data) {
    _viewManager->hideDialog();
    if (type == DialogRespondSignal::CONFIRM) data->confirm();
    if (type == DialogRespondSignal::CANCEL) data->cancelCallback();
}

}  // namespace korvadia
