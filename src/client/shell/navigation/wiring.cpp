#include "foundation/Wiring.h"
#include "stage/DisplayObject.h"
#include "shell/navigation/DialogCommands.h"
#include "messages/DialogData.h"
#include "shell/navigation/NavigationCommand.h"
#include "messages/ShowDialogSignal.h"
#include "shell/navigation/ViewstateManager.h"

namespace korvadia {

void wireNavigation(Wiring& wiring) {
    wiring.command<NavigationSignal, OnChangeNavigationCommand>();
    wiring.command<ShowDialogSignal, ShowDialogCommand>();
    wiring.command<HideDialogSignal, HideDialogCommand>();
    wiring.command<DialogRespondSignal, HandleDialogRespondCommand>();
    wiring.manager<ViewstateManager>();
}

}  // namespace korvadia
