#include "models/activities/CommandsMenuBubbleModel.h"

#include "models/activities/AttackNotificationSignals.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void CommandsMenuBubbleModel::forceUpdate() {
    apiService->doApiCall(ApiRequest("ApiCommandsMenuBubble", "forceUpdate")
                              .withMethod("GET")
                              .onSuccess(this, &CommandsMenuBubbleModel::onApiRequestSuccess)
                              .onFailure(this, &CommandsMenuBubbleModel::onApiRequestFail));
}

void CommandsMenuBubbleModel::update(Json bubbleData) {
    if (!bubbleData["synced"].flag()) return forceUpdate();
    _bubble = JsonValue(bubbleData);
    _attacks->dispatch(get_incomingAttacks() > 0 ? AttackNotificationSignals::SHOW : AttackNotificationSignals::HIDE);
    updateSignal.dispatch();
}

bool CommandsMenuBubbleModel::get_hasRunningAttackOnAttackSpot() const {
    for (const Json movement : _bubble["unit_movements"].items())
        if (movement["town"]["is_attack_spot"].flag()) return true;
    return false;
}

}  // namespace korvadia
