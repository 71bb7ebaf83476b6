/*
 * Connects the page of towns to the town model and the server's heartbeat. A change in the towns
 * rebuilds the list, a heartbeat advances the stocks and redraws their numbers, and the leave
 * button ends in a world logout.
 */
#include "foundation/Wiring.h"
#include "messages/LoadingUISignal.h"
#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "models/account/LoginCompletion.h"
#include "models/town/TownModel.h"
#include "screens/hud/WorldPage.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

class WorldPageMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onHeartbeat(double serverTimeMs);
    void onTownsChanged();
    void onLeave();

    Inject<HeartbeatSignal> _heartbeat;
    Inject<InitialViewInitializedSignal> _initialViewInitialized;
    Inject<LoadingUISignal> _loader;
    Inject<TownModel> _towns;
    Inject<WorldLogoutSignal> _worldLogout;
    Inject<WorldPage> _view;
};

void WorldPageMediator::onRegister() {
    _view->on(WorldPage::LEAVE, this, &WorldPageMediator::onLeave);
    _heartbeat->add(this, &WorldPageMediator::onHeartbeat);
    _towns->addTownSignal.add(this, &WorldPageMediator::onTownsChanged);
    _towns->removeTownSignal.add(this, &WorldPageMediator::onTownsChanged);
    _towns->get_updateSignal().add(this, &WorldPageMediator::onTownsChanged);
    // The signals report later changes only, so the first list is fetched by hand. It comes before
    // the two dispatches below, so that the page is filled when the loading display is told to go.
    onTownsChanged();
    _initialViewInitialized->dispatch();
    _loader->dispatch(false);
}

void WorldPageMediator::onHeartbeat(double serverTimeMs) {
    // The model has to be advanced to the server's time first, or the page would show the stocks
    // of the previous beat.
    _towns->resourceTick(serverTimeMs);
    _towns->updateAllTownResources(serverTimeMs);
    _view->refreshStocks();
}

void WorldPageMediator::onTownsChanged() { _view->showTowns(_towns->get_townList()); }

void WorldPageMediator::onLeave() { _worldLogout->dispatch(); }

// Town and map both get this page, so navigating to either of them leads here.
void wireWorldPage(Wiring& wiring) {
    wiring.screen<WorldPage, WorldPageMediator>(ViewStates::CITY);
    wiring.screen<WorldPage, WorldPageMediator>(ViewStates::MAP);
}

}  // namespace korvadia
