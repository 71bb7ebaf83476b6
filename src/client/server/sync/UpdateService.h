#pragma once

#include "core/Inject.h"

namespace korvadia {

class ApiResponse;
class RemoteNotificationModel;
class UpdatableModelHolder;

// Hands on what an accepted answer brings besides its result: the news, and the player's activities.
class UpdateService {
public:
    void handleResponse(const ApiResponse& response);

private:
    Inject<RemoteNotificationModel> _notifications;
    Inject<UpdatableModelHolder> _models;
};

}  // namespace korvadia
