#include "core/Wiring.h"
#include "dialogs/DialogCommands.h"
#include "dialogs/DialogData.h"
#include "dialogs/DialogMediators.h"
#include "dialogs/FlexibleDialog.h"
#include "dialogs/FlexibleDialogData.h"
#include "dialogs/LoadingUI.h"
#include "dialogs/LoadingUISignal.h"
#include "dialogs/ShowDialogSignal.h"
#include "dialogs/ToastNotificationSignal.h"
#include "dialogs/UIErrorNotification.h"
#include "dialogs/UIToastNotification.h"

namespace korvadia {

void wireDialogs(Wiring& wiring) {
    wiring.signal<LoadingUISignal>();
    wiring.signal<OpenExternalLinkFromDravenholtSignal>();
    wiring.signal<ToastNotificationSignal>();
    wiring.command<ShowDialogSignal, ShowDialogCommand>();
    wiring.command<DialogRespondSignal, HandleDialogRespondCommand>();
    wiring.mediator<CasualWorldDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<FlexibleDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<LoadingUI, LoadingUIMediator>();
    wiring.mediator<UIErrorNotification, ErrorNotificationMediator>();
    wiring.mediator<UIToastNotification, ToastNotificationMediator>();
}

}  // namespace korvadia
