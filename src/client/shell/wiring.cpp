#include "core/Wiring.h"
#include "shell/AppActivity.h"
#include "shell/ApplicationRoot.h"
#include "shell/ApplicationRootMediator.h"
#include "shell/Bootstrap.h"
#include "shell/LoadingScreen.h"
#include "shell/LoadingScreenMediator.h"
#include "shell/LoadingSignals.h"

namespace korvadia {

void wireShell(Wiring& wiring) {
    wiring.signal<BootstrapCompleteSignal>();
    wiring.signal<DownloaderProgressSignal>();
    wiring.signal<ShowLoadingBarSignal>();
    wiring.command<AppActivitySignal, ManageAppActivityCommand>();
    wiring.mediator<ApplicationRoot, ApplicationRootMediator>();
    wiring.mediator<LoadingScreen, LoadingScreenMediator>();
}

}  // namespace korvadia
