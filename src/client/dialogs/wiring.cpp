#include "core/Wiring.h"
#include "dialogs/FlexibleDialogData.h"
#include "dialogs/LoadingUISignal.h"
#include "dialogs/ShowDialogSignal.h"
#include "dialogs/ToastNotificationSignal.h"

namespace korvadia {

void wireDialogs(Wiring& wiring) {
    wiring.signal<LoadingUISignal>();
    wiring.signal<OpenExternalLinkFromDravenholtSignal>();
    wiring.signal<ShowDialogSignal>();
    wiring.signal<ToastNotificationSignal>();
}

}  // namespace korvadia
