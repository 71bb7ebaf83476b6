#pragma once

#include <optional>
#include <string>

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Timer.h"

namespace korvadia {

class ApiCall;
class APIService;
class HideErrorSignal;
class LoadingUISignal;
class ReLoginSignal;
struct Session;

// Notices that a server is being updated, asks until it is back, and then logs the player in again.
class ServerMaintenanceManager : public Listener {
public:
    void checkApiResponse(ApiCall& call);
    bool get_isServerMaintenanceInProgress() const { return _isActive; }

    void reset();

private:
    void checkForMaintenance(ApiCall& call);
    void checkForUpdate(ApiCall& call);
    void scheduleNextPoll();
    void poll();
    void onPollAnswered(Json result);

    Inject<APIService> _apiService;
    Inject<HideErrorSignal> _hideError;
    Inject<LoadingUISignal> _loader;
    Inject<ReLoginSignal> _reLogin;
    Inject<Session> _session;

    Timer _nextPoll{this, &ServerMaintenanceManager::poll};  // also while no heartbeat runs, as during a login
    bool _isActive = false;
    int _pollCount = 0;
    std::optional<std::string> _currentServerVersion;
};

}  // namespace korvadia
