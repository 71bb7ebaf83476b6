/*
 * Binds the signals that show, hide and answer dialogs to their commands and registers the
 * ViewstateManager. HideDialogCommand hangs on two signals, so a change to it also affects every
 * switch of the active town.
 */
#include "foundation/Wiring.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/town/TownSignals.h"
#include "models/town/TownVo.h"
#include "shell/navigation/DialogCommands.h"
#include "shell/navigation/ViewstateManager.h"

namespace korvadia {

void wireNavigation(Wiring& wiring) {
    wiring.command<ShowDialogSignal, ShowDialogCommand>();
    wiring.command<HideDialogSignal, HideDialogCommand>();
    wiring.command<ActiveTownChangedSignal, HideDialogCommand>();  // the dialog's "OK" was meant for the town before
    wiring.command<DialogRespondSignal, HandleDialogRespondCommand>();
    wiring.manager<ViewstateManager>();
}

}  // namespace korvadia
