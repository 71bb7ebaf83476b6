/*
 * Binds the navigation signal to the command that forwards its target, and registers the manager
 * that receives it.
 */
#include "core/Wiring.h"
#include "navigation/NavigationCommand.h"
#include "navigation/ViewStates.h"
#include "navigation/ViewstateManager.h"
#include "stage/DisplayObject.h"

namespace korvadia {

void wireNavigation(Wiring& wiring) {
    wiring.command<NavigationSignal, OnChangeNavigationCommand>();
    wiring.manager<ViewstateManager>();
}

}  // namespace korvadia
