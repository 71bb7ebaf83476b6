#include "models/happenings/BaseInfoPage.h"

#include "foundation/device/PersistentStorageEventHelper.h"
#include "models/account/LoginCompletion.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void BaseInfoPage::initialize() {
    _postLoginComplete->add(this, [this] { _minute->add(this, &BaseInfoPage::onHeartbeat); });
}

void BaseInfoPage::onHeartbeat(double serverTimeMs) {
    const bool isRunning = _startsAtMs <= serverTimeMs && serverTimeMs <= _endsAtMs;
    if (!isRunning || !isPlayerEligibleForHappening()) return;
    const std::string key = getUniqueStorageId();
    if (PersistentStorageEventHelper::readEventTimestamp(key) == _endsAtMs) return;
    PersistentStorageEventHelper::saveEventTimestamp(key, _endsAtMs);
    _minute->remove(this);
    showInfoPage();
}

}  // namespace korvadia
