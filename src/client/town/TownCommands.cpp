/*
 * Carries out the requests to change the active town, to show it and to jump to it. Where a
 * command also navigates, it sets the town first, so that whatever the navigation sets off finds
 * the new town active.
 */
#include "town/TownCommands.h"

#include <stdexcept>

#include "activities/CommandsMenuBubbleModel.h"
#include "map/JumpToCoordinatesSignal.h"
#include "navigation/ViewStates.h"
#include "town/TownModel.h"

namespace korvadia {

void ChangeActiveTownCommand::execute(const Ref<TownVo>& target) {
    if (!target) throw std::logic_error("You have to pass a valid TownVo to set the active town");
    _towns->set_activeTown(target);
}

void SetActiveTownCommand::execute(const Ref<TownVo>& target) {
    _towns->set_activeTown(target);
    _navigate->dispatch(make<NavigationChain>(ViewStates::MAP));
}

void SetActiveTownAndGotoOverviewCommand::execute(const Ref<TownVo>& target) {
    _towns->set_activeTown(target);
    _navigate->dispatch(make<NavigationChain>(ViewStates::CITY));
}

void JumpToActiveCityCommand::execute() {
    // Without an active town nothing is dispatched, as there are no coordinates to jump to.
    if (const auto town = _towns->get_activeTown()) _jump->dispatch(town->coords);
}

void OnActiveTownChangedCommand::execute() { _commandsMenuBubble->forceUpdate(); }

}  // namespace korvadia
