#include "dialogs/DialogCommands.h"

#include "dialogs/FlexibleDialog.h"
#include "dialogs/FlexibleDialogData.h"
#include "navigation/ViewstateManager.h"

namespace korvadia {

Ref<LayoutableDialog> DialogData::createDialog() const { return make<FlexibleDialog>(); }
Ref<LayoutableDialog> CasualWorldDialogData::createDialog() const { return make<CasualWorldDialog>(); }

void ShowDialogCommand::execute(Ref<DialogData> data) { _viewManager->showDialog(data); }

void HandleDialogRespondCommand::execute(std::string_view type, Ref<DialogData> data) {
    _viewManager->hideDialog();
    if (type == DialogRespondSignal::CONFIRM) data->callback();
    if (type == DialogRespondSignal::CANCEL) data->cancelCallback();
}

}  // namespace korvadia
