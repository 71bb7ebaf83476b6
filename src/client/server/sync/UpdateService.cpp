/*
 * Applies an answer's notifications first, and then hands its "menu_bubble", if the result has
 * one, to the models that follow that subject.
 */
#include "server/sync/UpdateService.h"

#include "server/api/ApiResponse.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void UpdateService::handleResponse(const ApiResponse& response) {
    _notifications->dispatchNotificationData(response.get_notifications());
    if (const Json bubble = response.get_result()["menu_bubble"]) _models->update("menu_bubble", bubble);
}

}  // namespace korvadia
