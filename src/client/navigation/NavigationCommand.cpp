/*
 * Hands each navigation target straight on to the view manager, which changes the view.
 */
#include "navigation/NavigationCommand.h"

#include "navigation/ViewstateManager.h"

namespace korvadia {

void OnChangeNavigationCommand::execute(Ref<INavigationObject> target) { _viewManager->changeViewState(target); }

}  // namespace korvadia
