/*
 * Turns the events of a FlexibleDialog into a sound and a result. Confirm and cancel go out as a
 * DialogRespondSignal together with the dialog's data, while an action is run right here. The
 * base's onRegister() adds the handling of the close button and the heartbeat.
 */
#include "ui/dialogs/FlexibleDialogMediator.h"

#include "messages/ShowDialogSignal.h"
#include "messages/SoundSignal.h"
#include "ui/dialogs/FlexibleDialog.h"

namespace korvadia {

void FlexibleDialogMediator::onRegister() {
    _view->on(FlexibleDialog::CONFIRM_EVENT, this, &FlexibleDialogMediator::onConfirm);
    _view->on(FlexibleDialog::CANCEL_EVENT, this, &FlexibleDialogMediator::onCancel);
    _view->on(FlexibleDialog::ACTION_PACK_EVENT, this, &FlexibleDialogMediator::onAction);
    LayoutableDialogMediator::onRegister();
}

void FlexibleDialogMediator::onConfirm(Ref<DialogData> data) {
    _sound->dispatch({SoundNames::CONFIRM});
    _respond->dispatch(DialogRespondSignal::CONFIRM, data);
}

void FlexibleDialogMediator::onCancel(Ref<DialogData> data) {
    _sound->dispatch({SoundNames::CANCEL});
    _respond->dispatch(DialogRespondSignal::CANCEL, data);
}

// Closes the dialog before it runs the action, which may ask for another dialog.
void FlexibleDialogMediator::onAction(Callable<> action) {
    // The action is held by value, so it outlives whatever close() does to the dialog and its
    // data.
    _sound->dispatch({SoundNames::CONFIRM});
    close();
    action();
}

}  // namespace korvadia
