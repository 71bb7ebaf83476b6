/*
 * Runs an event's life from login to end. initialize waits for the login, after which a check each
 * minute compares the server's time with the event's and calls start or stop. Both only set a flag
 * and switch the icon. The greeting is separate: announce opens the welcome screen, and
 * rememberWelcome stores that it need not come again.
 */
#include "models/happenings/BaseLargeIconHappening.h"

#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/SideBarSignals.h"
#include "messages/ViewStates.h"
#include "models/account/WorldLoginSequencer.h"
#include "models/happenings/HappeningModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void BaseLargeIconHappening::initialize() { _loginComplete->add(this, &BaseLargeIconHappening::onWorldLoginComplete); }

// stop also runs for an event that never started, so the icon is worked out afresh.
void BaseLargeIconHappening::dispose() {
    stop();
    stopListening();
}

void BaseLargeIconHappening::onWorldLoginComplete() {
    _minute->add(this, &BaseLargeIconHappening::onHeartbeat);
    // Checked at once, or a running event would show no icon until the next minute signal.
    onHeartbeat(_heartbeat->get_currentServertime());
}

void BaseLargeIconHappening::onHeartbeat(double serverTimeMs) {
    const bool runs = isRunning(serverTimeMs);
    // Eligibility is asked again each minute until the start, so a player who qualifies late still
    // gets the event. Neither flag is cleared here, so a stopped event does not start again by
    // this check.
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

// The icon stays if another event has started.
void BaseLargeIconHappening::dispatchToggleEventIconSignal(bool isShown) {
    const auto active = _happenings->get_activeHappening();
    _toggleEventIcon->dispatch(isShown || (active && active->hasBeenStarted()));
}

Ref<INavigationObject> BaseLargeIconHappening::get_happeningNatigationTarget() const {
    const ScreenRow* const welcome = ScreenTable::current().find(getWelcomeScreenId());
    // Without a welcome screen the target just closes all overlays.
    return welcome ? navigationTo(*welcome) : make<NavigationVO>(ViewStates::CLOSE_ALL_OVERLAYS);
}

void BaseLargeIconHappening::rememberWelcome() { _seen->saveEventTimestamp(getWelcomeKey(), _endsAtMs); }

bool BaseLargeIconHappening::announce() {
    const auto* const welcome = ScreenTable::current().find(getWelcomeScreenId());
    // If the stored end is 2000, events ending at 1500 or 2000 are not announced, but one ending
    // at 3000 is. Nothing is stored here, so the greeting stays due until rememberWelcome is
    // called.
    if (!welcome || _endsAtMs <= _seen->readEventTimestamp(getWelcomeKey())) return false;
    _navigate->dispatch(navigationTo(*welcome));
    return true;
}

}  // namespace korvadia
