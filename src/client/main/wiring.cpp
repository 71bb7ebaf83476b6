/*
 * Registers the signal that switches the main menu, and makes WorldPageMediator the mediator of
 * WorldPage.
 */
#include "core/Wiring.h"
#include "main/ActivateMainMenuSignal.h"
#include "main/WorldPage.h"
#include "main/WorldPageMediator.h"

namespace korvadia {

void wireMain(Wiring& wiring) {
    wiring.signal<ActivateMainMenuSignal>();
    wiring.mediator<WorldPage, WorldPageMediator>();
}

}  // namespace korvadia
