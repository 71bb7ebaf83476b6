#pragma once

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

class AError;
class APIService;
class ErrorSignal;
class LoadingUISignal;

// Base of the models that call the server.
class BaseModel : public Listener {
public:
    // What most calls do when they end.
    virtual void onApiRequestSuccess(Json data);
    virtual void onApiRequestFail(AError& error);

protected:
    Inject<LoadingUISignal> loader;
    Inject<ErrorSignal> errorSignal;
    Inject<APIService> apiService;
};

}  // namespace korvadia
