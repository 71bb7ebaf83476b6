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
    // What most calls do when they fail: the player is told.
    virtual void onApiRequestFail(AError& error);

protected:
    // The player's order: it goes out only once. A failure goes to its own `onFailure`, or else to `onApiRequestFail`.
    void give(ApiRequest order);

    Inject<ErrorSignal> errorSignal;
    Inject<APIService> apiService;
};

}  // namespace korvadia
