#pragma once

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

class AError;
class APIService;
class ErrorSignal;
class InitialDataReceivers;
class ToastNotificationSignal;
class WorldLoginModel;

// Every model has been filled with the new world's data.
class GameDataInitializedSignal : public Signal<> {};

// Loads the initial data of a world, and hands them to the `InitialDataReceivers`.
class GameDataInitializer : public Listener {
public:
    void loadWorldData(bool isRetryAttempt = false);

    Signal<> successSignal;
    Signal<> failSignal;

private:
    void onInitialGameDataSuccess(Json data);
    void onInitialGameDataFail(AError& error, bool wasRetryAttempt);
    void setInitialTownId(Json data);

    Inject<APIService> _apiService;
    Inject<ErrorSignal> _errorSignal;
    Inject<GameDataInitializedSignal> _initialized;
    Inject<InitialDataReceivers> _receivers;
    Inject<ToastNotificationSignal> _toast;
    Inject<WorldLoginModel> _worldLogin;
};

}  // namespace korvadia
