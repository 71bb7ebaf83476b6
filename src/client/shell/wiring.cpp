/*
 * Registers the shell's signals, commands and mediators, and defines a small command that gives
 * free memory back. That command hangs on the minute heartbeat, so it runs again and again for as
 * long as the heartbeat does.
 */
#include "foundation/Wiring.h"
#include "core/Loop.h"
#include "device/Memory.h"
#include "messages/LoadingSignals.h"
#include "server/time/HeartbeatSignal.h"
#include "shell/AppActivity.h"
#include "shell/ApplicationRoot.h"
#include "shell/ApplicationRootMediator.h"
#include "shell/Bootstrap.h"
#include "shell/SentryDebugUi.h"

namespace korvadia {

namespace {

// Gives memory that screens and answers have needed for a moment back to the system.
struct ReturnFreeMemoryCommand : Command {
    void execute(double) {
        // The work goes to the loop's background, so that the heartbeat doesn't wait for it.
        // Nothing depends on its end, hence the empty second function.
        Loop::current().background(returnFreeMemory, [] {});
    }
};

}  // namespace

void wireShell(Wiring& wiring) {
    wiring.signal<BootstrapCompleteSignal>();
    wiring.signal<DownloaderProgressSignal>();
    wiring.signal<ShowLoadingBarSignal>();
    wiring.command<AppActivitySignal, ManageAppActivityCommand>();
    wiring.command<HeartbeatByMinuteSignal, ReturnFreeMemoryCommand>();
    wiring.mediator<ApplicationRoot, ApplicationRootMediator>();
    wiring.mediator<SentryDebugUi, SentryDebugUiMediator>();
}

}  // namespace korvadia
