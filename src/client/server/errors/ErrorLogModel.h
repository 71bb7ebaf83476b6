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
class CriticalErrorSignal;
struct Session;

// Brings reports to the developers: to the service whose address the servers tell, or else, grouped and counted, to the
// game's own servers.
class ErrorLogModel : public BaseModel {
public:
    static constexpr double TIMEOUT = 1000;
    static constexpr std::size_t MAX_ERROR_COUNT = 100;

    void initialize(Json data);  // a world's may tell the service's address, which counts until the player leaves it
    void initializeByMaster(Json data);  // its address counts where no world has told one
    void reset();

    void logError(const std::exception& error, const JsonValue& extra);
    void logMessage(const std::string& message);
    void logUncaughtErrorEvent(std::exception_ptr event);

    void onLogCachedErrors();          // sends those that wait for company
    void sendCachedErrorsToBackend();  // sends those that no server was known for

private:
    void report(RavenReport report);
    RavenAdditionalParameters createSentryAdditionalData(const JsonValue& extra) const;
    std::string parseAppActivities() const;
    void send(const JsonValue& records, bool toMaster);

    Inject<AppActivityLogModel> _activities;
    Inject<AppActivityLogSignal> _activityLog;
    Inject<CriticalErrorSignal> _criticalError;
    Inject<Session> _session;
    Inject<RavenClient> _raven;

    bool _isRavenInitialized = false;
    JsonValue _toldByMaster;
    std::vector<RavenReport> _ravenMessageQueue;  // until the address is known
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
