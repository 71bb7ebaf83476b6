/*
 * Passes an answer's notifications on first, and then its `menu_bubble` to the models if the
 * result has one.
 */
#include "server/UpdateService.h"

#include "server/ApiResponse.h"
#include "server/RemoteNotificationModel.h"
#include "server/UpdatableModelHolder.h"

namespace korvadia {

void UpdateService::handleResponse(const ApiResponse& response) {
    _notifications->dispatchNotificationData(response.get_notifications());
    if (const Json bubble = response.get_result()["menu_bubble"]) _models->update("menu_bubble", bubble);
}

}  // namespace korvadia
