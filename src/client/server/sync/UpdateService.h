#pragma once

#include "core/Inject.h"

namespace korvadia {

class ApiResponse;
class RemoteNotificationModel;
class UpdatableModelHolder;

// Hands on what an accepted answer brings beside its result.
class UpdateService {
public:
    void handleResponse(const ApiResponse& response);

private:
    Inject<RemoteNotificationModel> _notifications;
    Inject<UpdatableModelHolder> _models;
};

}  // namespace korvadia
