/*
 * Shows an event's page while it runs, if the player is eligible, and stores its end.
 */
#include "models/happenings/BaseInfoPage.h"

#include "foundation/device/PersistentStorageEventHelper.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

bool BaseInfoPage::announce() {
    const double now = _heartbeat->get_currentServertime();
    const bool isRunning = _startsAtMs <= now && now <= _endsAtMs;
    if (!isRunning || !isPlayerEligibleForHappening()) return false;
    const std::string key = getUniqueStorageId();
    // Only the same end counts as seen, so a new run with another end is shown.
    if (_seen->readEventTimestamp(key) == _endsAtMs) return false;
    showInfoPage();
    _seen->saveEventTimestamp(key, _endsAtMs);
    return true;
}

}  // namespace korvadia
