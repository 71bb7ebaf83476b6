/*
 * Registers the signals, commands and mediators of the dialogs with the wiring it is given. It
 * holds no state and creates no dialog itself; each line ties types together by template
 * arguments.
 */
#include "core/Wiring.h"
#include "dialogs/CasualWorldDialog.h"
#include "dialogs/DialogCommands.h"
#include "dialogs/DialogData.h"
#include "dialogs/ErrorNotificationMediator.h"
#include "dialogs/ExternalLinks.h"
#include "dialogs/FlexibleDialogMediator.h"
#include "dialogs/LoadingUI.h"
#include "dialogs/LoadingUIMediator.h"
#include "dialogs/LoadingUISignal.h"
#include "dialogs/PremiumDialog.h"
#include "dialogs/ResourcesDialog.h"
#include "dialogs/SearchDialog.h"
#include "dialogs/ShowDialogSignal.h"
#include "dialogs/ToastNotificationMediator.h"
#include "dialogs/ToastNotificationSignal.h"
#include "dialogs/UIErrorNotification.h"
#include "dialogs/UIToastNotification.h"

namespace korvadia {

void wireDialogs(Wiring& wiring) {
    // These two signals are registered without a command, unlike the four below, which are each
    // paired with the command that handles them.
    wiring.signal<LoadingUISignal>();
    wiring.signal<ToastNotificationSignal>();
    wiring.command<ShowDialogSignal, ShowDialogCommand>();
    wiring.command<DialogRespondSignal, HandleDialogRespondCommand>();
    wiring.command<OpenExternalLinkSignal, OpenExternalLinkCommand>();
    wiring.command<OpenExternalLinkFromDravenholtSignal, OpenExternalLinkFromDravenholtCommand>();
    // Five dialogs share one mediator class and name LayoutableDialog as a third type. Each dialog
    // class has its own line, so another one of this kind needs a line too. The three views after
    // them have mediators of their own.
    wiring.mediator<CasualWorldDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<FlexibleDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<PremiumDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<ResourcesDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<SearchDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<LoadingUI, LoadingUIMediator>();
    wiring.mediator<UIErrorNotification, ErrorNotificationMediator>();
    wiring.mediator<UIToastNotification, ToastNotificationMediator>();
}

}  // namespace korvadia
