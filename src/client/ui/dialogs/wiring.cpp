/*
 * Binds two link signals to the commands that they run, and four dialog classes to the mediator
 * that they share.
 */
#include "foundation/Wiring.h"
#include "ui/dialogs/CasualWorldDialog.h"
#include "ui/dialogs/ExternalLinks.h"
#include "ui/dialogs/FlexibleDialogMediator.h"
#include "ui/dialogs/PremiumDialog.h"
#include "ui/dialogs/SearchDialog.h"

namespace korvadia {

void wireDialogs(Wiring& wiring) {
    wiring.command<OpenExternalLinkSignal, OpenExternalLinkCommand>();
    wiring.command<OpenExternalLinkFromDravenholtSignal, OpenExternalLinkFromDravenholtCommand>();
    // The third type is the one by which the mediator asks for its view: _view is an
    // Inject<LayoutableDialog>, whatever the dialog's real class. Subclasses of FlexibleDialog
    // have entries of their own.
    wiring.mediator<CasualWorldDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<FlexibleDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<PremiumDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<SearchDialog, FlexibleDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
