#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Timer.h"
#include "server/errors/RavenClient.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class AppActivityLogModel;
class AppActivityLogSignal;
struct Session;

// Sends error reports to the developers: to the reporting service if a server has told its address, or else, grouped
// and counted, to the game's own servers.
class ErrorLogModel : public BaseModel {
public:
    static constexpr double TIMEOUT = 1000;
    static constexpr std::size_t MAX_ERROR_COUNT = 100;

    // with a world's data: if they name the reporting service's address, it counts until the player leaves the world
    void initialize(Json data);
    // with the master server's data: their address counts while no world has named one
    void initializeByMaster(Json data);
    void reset();

    void logError(const std::exception& error, const JsonValue& extra);
    void logMessage(const std::string& message);
    void logUncaughtErrorEvent(std::exception_ptr event);

    void onLogCachedErrors();          // sends the reports that were held back to be grouped
    void sendCachedErrorsToBackend();  // sends the reports for which no server was known yet

private:
    void report(RavenReport report);
    RavenAdditionalParameters createSentryAdditionalData(const JsonValue& extra) const;
    std::string parseAppActivities() const;
    void send(const JsonValue& records, bool toMaster);

    Inject<AppActivityLogModel> _activities;
    Inject<AppActivityLogSignal> _activityLog;
    Inject<Session> _session;
    Inject<RavenClient> _raven;

    bool _isRavenInitialized = false;
    JsonValue _toldByMaster;
    std::vector<RavenReport> _ravenMessageQueue;  // reports that wait for the service's address
    struct ErrorLogVO {
        std::string message;
        std::string stack;
        int count = 0;
    };
    std::map<std::string, ErrorLogVO> _errorLogs;  // by stack or, without one, by message
    JsonValue _cacheLog = JsonValue::array();
    Timer _timer{this, &ErrorLogModel::onLogCachedErrors};
};

}  // namespace korvadia
