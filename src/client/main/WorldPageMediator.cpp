/*
 * Keeps the world page in step with the towns. A heartbeat first brings the towns' resources up to
 * the server's time, then has the page refresh its stocks, while a change to the towns shows the
 * list anew. Leaving the page becomes a world logout.
 */
#include "main/WorldPageMediator.h"

#include "account/LoginCompletion.h"
#include "account/LogoutSignals.h"
#include "dialogs/LoadingUISignal.h"
#include "main/WorldPage.h"
#include "server/HeartbeatSignal.h"
#include "town/TownModel.h"

namespace korvadia {

void WorldPageMediator::onRegister() {
    _view->on(WorldPage::LEAVE, this, &WorldPageMediator::onLeave);
    _heartbeat->add(this, &WorldPageMediator::onHeartbeat);
    _towns->addTownSignal.add(this, &WorldPageMediator::onTownsChanged);
    _towns->removeTownSignal.add(this, &WorldPageMediator::onTownsChanged);
    _towns->get_updateSignal().add(this, &WorldPageMediator::onTownsChanged);
    // The signals only tell of later changes, so the first list is shown by hand.
    onTownsChanged();
    _initialViewInitialized->dispatch();
    _loader->dispatch(false);
}

void WorldPageMediator::onHeartbeat(double serverTimeMs) {
    _towns->updateAllTownResources(serverTimeMs);
    _view->refreshStocks();
}

void WorldPageMediator::onTownsChanged() { _view->showTowns(_towns->get_townList()); }

void WorldPageMediator::onLeave() { _worldLogout->dispatch(); }

}  // namespace korvadia
