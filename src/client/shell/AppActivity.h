#pragma once

#include "core/Command.h"
#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class AppActivityLogSignal;
class BackgroundCalls;
class DynamicMapDataModel;
class ErrorSignal;
class HeartbeatModel;
class LogErrorSignals;
class PaymentService;
class ServerMaintenanceManager;
class SoundModel;
class ViewstateManager;
class WorldLoginModel;

// Whether the game is in front of the player. Never dispatched twice in a row with the same value.
class AppActivitySignal : public Signal<bool> {};

class ManageAppActivityCommand : public Command {
public:
    void execute(bool active);

private:
    void trackTime(bool active);

    static inline bool _isStorageFull = false;
    Inject<AppActivityLogSignal> _activityLog;
    Inject<BackgroundCalls> _background;
    Inject<DynamicMapDataModel> _map;
    Inject<ErrorSignal> _errorSignal;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<PaymentService> _payment;
    Inject<ServerMaintenanceManager> _maintenance;
    Inject<SoundModel> _sound;
    Inject<ViewstateManager> _viewManager;
    Inject<WorldLoginModel> _worldLogin;
};

}  // namespace korvadia
