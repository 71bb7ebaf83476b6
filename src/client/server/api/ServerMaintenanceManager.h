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

// Notices when a server is being updated, asks it until it is back, and then logs the player in again. For the world
// that is being played the asking begins at once, for any other server when the player is told of the update.
class ServerMaintenanceManager : public Listener {
public:
    void checkApiResponse(ApiCall& call);
    bool get_isServerMaintenanceInProgress() const { return _isActive; }
    void set_isResting(bool isResting);  // while the app is in the background, the server isn't asked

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
    bool isAskingMaster() const { return _refused && _refused->isMaster; }
    void finish();

    Inject<APIService> _apiService;
    Inject<ErrorSignal> _errorSignal;
    Inject<HideErrorSignal> _hideError;
    Inject<ReLoginSignal> _reLogin;
    Inject<Session> _session;

    // a timer of its own, as there is no heartbeat during a login
    Timer _nextPoll{this, &ServerMaintenanceManager::poll};
    std::optional<ApiRequest> _refused;
    bool _isActive = false;
    bool _isResting = false;
    int _pollCount = 0;
    std::optional<std::string> _currentServerVersion;
};

}  // namespace korvadia
