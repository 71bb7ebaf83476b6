#pragma once

#include <optional>
#include <string>

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Timer.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

class ApiCall;
class APIService;
class ErrorSignal;
class HideErrorSignal;
class ReLoginSignal;
struct Session;

// Notices that a server is being updated, asks until it is back, and then logs the player in again. It asks for the
// world that is being played, and for any other server once the player is told of it.
class ServerMaintenanceManager : public Listener {
public:
    void checkApiResponse(ApiCall& call);
    bool get_isServerMaintenanceInProgress() const { return _isActive; }
    void set_isResting(bool isResting);  // in the background nobody asks

    void postConstruct();
    void reset();

private:
    void checkForMaintenance(ApiCall& call);
    void checkForUpdate(ApiCall& call);
    void onErrorShown(const Ref<AError>& error);
    void startPolling();
    void scheduleNextPoll();
    void poll();
    void onPollAnswered(Json result);
    void onPollFailed(AError& error);
    void finish();

    Inject<APIService> _apiService;
    Inject<ErrorSignal> _errorSignal;
    Inject<HideErrorSignal> _hideError;
    Inject<ReLoginSignal> _reLogin;
    Inject<Session> _session;

    Timer _nextPoll{this, &ServerMaintenanceManager::poll};  // also while no heartbeat runs, as during a login
    std::optional<ApiRequest> _refused;
    bool _isActive = false;
    bool _isResting = false;
    int _pollCount = 0;
    std::optional<std::string> _currentServerVersion;
};

}  // namespace korvadia
