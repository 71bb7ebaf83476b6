/*
 * Shows the city first and, half a second later, opens the temple or the screen for building one.
 * The command stays active during the delay, and a logout in that time ends it.
 */
#include "core/Command.h"
#include "core/Timer.h"
#include "foundation/Wiring.h"
#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "models/buildings/DataBuildings.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/temple/NavigateToTempleSignal.h"

namespace korvadia {

class NavigateToTempleCommand : public Command {
public:
    void execute(std::string eventType) {
        _navigation->to(ViewStates::CITY);
        stay();
        _preLogout->addOnce(this, [this] { leave(); });
        // The choice is fixed now and passed on as a flag. Any event type other than OPEN_TEMPLE
        // leads to the construction screen.
        _delay.callback = {this, &NavigateToTempleCommand::goOn, eventType == NavigateToTempleSignal::OPEN_TEMPLE};
        _delay.start(500);
    }

private:
    void goOn(bool hasTemple) {
        leave();
        if (hasTemple) return _navigation->to(ViewStates::BUILDING_TEMPLE);
        _navigation->dispatch(
            SelectedBuildingNavigationTarget::chain(ViewStates::BUILDING_CONSTRUCTION, DataBuildings::TEMPLE));
    }

    Timer _delay;
    Inject<NavigationSignal> _navigation;
    Inject<PreLogoutSignal> _preLogout;
};

void wireNavigateToTemple(Wiring& wiring) {
    wiring.signal<NavigateToTempleSignal>();
    wiring.command<NavigateToTempleSignal, NavigateToTempleCommand>();
}

}  // namespace korvadia
