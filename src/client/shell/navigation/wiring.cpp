#include "foundation/Wiring.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "shell/navigation/DialogCommands.h"
#include "shell/navigation/ViewstateManager.h"
#include "stage/DisplayObject.h"

namespace korvadia {

void wireNavigation(Wiring& wiring) {
    wiring.command<ShowDialogSignal, ShowDialogCommand>();
    wiring.command<HideDialogSignal, HideDialogCommand>();
    wiring.command<DialogRespondSignal, HandleDialogRespondCommand>();
    wiring.manager<ViewstateManager>();
}

}  // namespace korvadia
