#include "foundation/Wiring.h"
#include "messages/LoadingSignals.h"
#include "shell/AppActivity.h"
#include "shell/ApplicationRoot.h"
#include "shell/ApplicationRootMediator.h"
#include "shell/Bootstrap.h"
#include "shell/SentryDebugUi.h"

namespace korvadia {

void wireShell(Wiring& wiring) {
    wiring.signal<BootstrapCompleteSignal>();
    wiring.signal<DownloaderProgressSignal>();
    wiring.signal<ShowLoadingBarSignal>();
    wiring.command<AppActivitySignal, ManageAppActivityCommand>();
    wiring.mediator<ApplicationRoot, ApplicationRootMediator>();
    wiring.mediator<SentryDebugUi, SentryDebugUiMediator>();
}

}  // namespace korvadia
