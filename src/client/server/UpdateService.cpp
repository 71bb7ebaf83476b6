#include "server/UpdateService.h"

#include "server/ApiResponse.h"
#include "server/RemoteNotificationModel.h"
#include "server/UpdatableModel.h"
#include "server/UpdatableModelHolder.h"

namespace korvadia {

void UpdateService::handleResponse(const ApiResponse& response) {
    _notifications->dispatchNotificationData(response.get_notifications());
    if (!response.get_result()["menu_bubble"]) return;
    for (auto* const receiver : _models->findReceivers("menu_bubble"))
        receiver->processBackboneUpdate(response.get_result());
}

}  // namespace korvadia
