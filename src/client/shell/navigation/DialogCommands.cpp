/*
 * These commands pass dialog requests to ViewstateManager and turn the player's response into an
 * action. A PremiumDialogData takes its own path through GoldQuestions, both when it is shown and
 * when it is answered.
 */
#include "shell/navigation/DialogCommands.h"

#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/premium/GoldQuestions.h"
#include "server/sync/CheckedOrders.h"
#include "shell/navigation/ViewstateManager.h"

namespace korvadia {

void ShowDialogCommand::execute(Ref<DialogData> data) {
    const auto question = as<PremiumDialogData>(data);
    // When dialogFor() gives no dialog for a question, it is ordered at once without asking.
    if (const auto shown = question ? _goldQuestions->dialogFor(question) : data)
        return _viewManager->showDialog(shown);
    _goldQuestions->order(question);
}

void HideDialogCommand::execute() { _viewManager->hideDialog(); }

void HandleDialogRespondCommand::execute(std::string_view type, Ref<DialogData> data) {
    _viewManager->hideDialog();
    const bool isConfirmed = type == DialogRespondSignal::CONFIRM;
    // A response of another type closes the dialog and runs nothing.
    if (!isConfirmed && type != DialogRespondSignal::CANCEL) return;
    if (const auto question = as<PremiumDialogData>(data)) return _goldQuestions->answer(question, isConfirmed);
    // Only confirming goes through the isDue check; cancelling runs cancelCallback directly.
    if (isConfirmed && data->isDue) return _checkedOrders->send(data->isDue, data->callback);
    isConfirmed ? data->confirm() : data->cancelCallback();
}

}  // namespace korvadia
