/*
 * Carries out requests to switch, leave or visit the active town, with TownModel as the shared
 * state. Commands that also navigate set the town first, so that the new screen opens for the new
 * town.
 */
#include "models/town/TownCommands.h"

#include <stdexcept>

#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/map/JumpToCoordinatesSignal.h"
#include "models/town/TownModel.h"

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

void LeaveLostTownCommand::execute(int namedTownId) {
    // The named id only serves to prove that the town list is current; the next town comes from
    // the list's own order and can be a different one.
    if (_towns->townExists(namedTownId))
        _changeActiveTown->dispatch(_towns->getNextTownInList());
    else
        _reLogin->dispatch();
}

void JumpToActiveCityCommand::execute() {
    if (const auto town = _towns->get_activeTown()) _jump->dispatch(town->coords);
}

void OnActiveTownChangedCommand::execute() { _commandsMenuBubble->forceUpdate(); }

}  // namespace korvadia
