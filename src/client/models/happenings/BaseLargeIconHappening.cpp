#include "models/happenings/BaseLargeIconHappening.h"

#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/SideBarSignals.h"
#include "messages/ViewStates.h"
#include "models/account/WorldLoginSequencer.h"
#include "models/happenings/HappeningModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void BaseLargeIconHappening::initialize() {
    _loginComplete->add(this, &BaseLargeIconHappening::onWorldLoginComplete);
    const bool hasWelcome = ScreenTable::current().find(getWelcomeScreenId());
    if (hasWelcome && _endsAtMs > PersistentStorageEventHelper::readEventTimestamp(getWelcomeKey()))
        _showInterstitialFunctions.emplace_back(this, &BaseLargeIconHappening::showWelcomeInterstitial);
}

void BaseLargeIconHappening::dispose() {
    stop();
    stopListening();
}

void BaseLargeIconHappening::onWorldLoginComplete() {
    _minute->add(this, &BaseLargeIconHappening::onHeartbeat);
    onHeartbeat(_heartbeat->get_currentServertime());
}

void BaseLargeIconHappening::onHeartbeat(double serverTimeMs) {
    const bool runs = isRunning(serverTimeMs);
    if (runs && !_hasStarted && isPlayerEligibleForHappening()) start();
    if (!runs && _hasStarted && !_hasStopped) stop();
}

void BaseLargeIconHappening::start() {
    _hasStarted = true;
    dispatchToggleEventIconSignal(true);
}

void BaseLargeIconHappening::stop() {
    _hasStopped = true;
    dispatchToggleEventIconSignal(false);
}

// The icon stays for another event that has started.
void BaseLargeIconHappening::dispatchToggleEventIconSignal(bool isShown) {
    const auto active = _happenings->get_activeHappening();
    _toggleEventIcon->dispatch(isShown || (active && active->hasBeenStarted()));
}

Ref<INavigationObject> BaseLargeIconHappening::get_happeningNatigationTarget() const {
    const ScreenRow* const welcome = ScreenTable::current().find(getWelcomeScreenId());
    return welcome ? navigationTo(*welcome) : make<NavigationVO>(ViewStates::CLOSE_ALL_OVERLAYS);
}

void BaseLargeIconHappening::rememberWelcome() {
    PersistentStorageEventHelper::saveEventTimestamp(getWelcomeKey(), _endsAtMs);
}

void BaseLargeIconHappening::showWelcomeInterstitial() {
    const double welcomed = PersistentStorageEventHelper::readEventTimestamp(getWelcomeKey());
    if (_hasStarted && _endsAtMs != welcomed && isPlayerEligibleForHappening())
        _navigate->dispatch(navigationTo(*ScreenTable::current().find(getWelcomeScreenId())));
    else
        std::erase(_showInterstitialFunctions, Callable<>(this, &BaseLargeIconHappening::showWelcomeInterstitial));
}

}  // namespace korvadia
