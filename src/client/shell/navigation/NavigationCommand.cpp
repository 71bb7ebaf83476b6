/*
 * Hands the target over unchanged; ViewstateManager decides how to show it.
 */
#include "shell/navigation/NavigationCommand.h"

#include "shell/navigation/ViewstateManager.h"

namespace korvadia {

void OnChangeNavigationCommand::execute(Ref<INavigationObject> target) { _viewManager->changeViewState(target); }

}  // namespace korvadia
