#include "models/wonders/WondersModel.h"

#include "server/sync/NotificationVO.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void WondersModel::injected(HandleSystemMessageSignal& systemMessages) {
    systemMessages.add(this, &WondersModel::onSystemMessage);
}

void WondersModel::initialize(Json initialData) {
    wondersAgeStartGracePeriodSeconds =
        initialData["constants"]["wonder"]["wonder_start_grace_period_seconds"].number();
    worldWondersAgeStartedAt = initialData["age_of_wonder_started_at"].number();
    worldWondersAgeStartsAt = initialData["age_of_wonder_starts_at"].integer();
    worldWondersAgeEndsAt = initialData["age_of_wonder_ends_at"].integer();
    worldWondersStage = initialData["world_wonders_stage"].text();
}

bool WondersModel::get_isWorldWondersAgeStarted() const {
    return isWorldWondersStartedOrGracePeriod() && worldWondersAgeStartedAt >= _heartbeat->get_currentServertimeInSec();
}

void WondersModel::onSystemMessage(const NotificationVO& message) {
    if (message.systemDescription == WORLD_WONDERS_STARTED)
        worldWondersAgeStartedAt = message.params["age_of_wonder_started_at"].number();
}

}  // namespace korvadia
