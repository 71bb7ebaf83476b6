/*
 * Declares a command that hands one navigation target to the injected ViewstateManager, keeping no
 * state.
 */
#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class ViewstateManager;
struct INavigationObject;

class OnChangeNavigationCommand : public Command {
public:
    void execute(Ref<INavigationObject> target);

private:
    Inject<ViewstateManager> _viewManager;
};

}  // namespace korvadia
