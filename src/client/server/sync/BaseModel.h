#pragma once

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

class AError;
class APIService;
class ApiRequest;
class ErrorSignal;

// Base of the models that call the server.
class BaseModel : public Listener {
public:
    // Tells the player that a call has failed. Most calls name this as their `onFailure`.
    virtual void onApiRequestFail(AError& error);

protected:
    // Sends an order of the player's, and marks it with `onlyOnce()`. A failure goes to the order's own `onFailure`, or
    // else to `onApiRequestFail`.
    void give(ApiRequest order);

    Inject<ErrorSignal> errorSignal;
    Inject<APIService> apiService;
};

}  // namespace korvadia
