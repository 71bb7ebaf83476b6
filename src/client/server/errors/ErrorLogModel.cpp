/*
 * Turns errors and messages into reports and gives them to the reporting service or, while that
 * isn't enabled, to a fallback. The fallback counts equal reports in `_errorLogs` until the timer
 * or a full map flushes them, and then sends them to a game server or holds them in `_cacheLog`
 * until one can be asked. Reports made before the first `initialize` wait in `_ravenMessageQueue`
 * as well, for the service's address.
 */
#include "server/errors/ErrorLogModel.h"

#include "core/ClassName.h"
#include "core/StackTrace.h"
#include "core/Text.h"
#include "device/DeviceProfile.h"
#include "messages/LogErrorSignals.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/AppActivityLogModel.h"

namespace korvadia {

void ErrorLogModel::initialize(Json data) {
    // Set even if the data names no address: from now on no report joins the queue, but those
    // already in it wait for a later call that brings an address.
    _isRavenInitialized = true;
    if (!data.has("sentry_mobile_dsn")) return;
    try {
        _raven->set_dsn(data["sentry_mobile_dsn"].text());
    } catch (const std::invalid_argument& error) {
        // An address that is refused is reported like any other error. The queue isn't touched, so
        // a later address can still release it.
        return logError(error, JsonValue::object());
    }
    for (const auto& report : std::exchange(_ravenMessageQueue, {})) _raven->capture(report);
}

void ErrorLogModel::initializeByMaster(Json data) {
    _toldByMaster = JsonValue(data);
    // If the service is already enabled, its address stays, and the master's data is only
    // remembered for `reset`.
    if (!_raven->get_isEnabled()) initialize(data);
}

void ErrorLogModel::reset() {
    // The world's address is dropped first, so that none is left if the master's data names none.
    _raven->forgetDsn();
    initialize(_toldByMaster);
}

void ErrorLogModel::logError(const std::exception& error, const JsonValue& extra) {
    const std::string message = withoutQueries(error.what());
    report({std::string(classNameOf(error)), message, stackTraceOf(error), createSentryAdditionalData(extra)});
    _activityLog->dispatch("sentry-error: " + message);
}

void ErrorLogModel::logMessage(const std::string& message) {
    report({"", withoutQueries(message), "", createSentryAdditionalData(JsonValue::object())});
    _activityLog->dispatch("sentry-msg: " + message);
}

void ErrorLogModel::logUncaughtErrorEvent(std::exception_ptr event) {
    if (!event) return;
    try {
        // An exception pointer can't be looked into, so the error is thrown again to learn its
        // type.
        std::rethrow_exception(event);
    } catch (const std::exception& error) {
        logError(error, JsonValue::object());
    } catch (...) {
        logMessage("An unknown kind of error was not caught");
    }
}

void ErrorLogModel::report(RavenReport report) {
    if (_raven->get_isEnabled()) return _raven->capture(report);
    // Copied here because the report may be moved into the queue below, while the grouping still
    // needs both texts.
    const std::string message = report.message;
    const std::string stack = report.stack;
    // Until the first `initialize`, a report goes both ways: into this queue, as long as it has
    // room, and into the grouped log below.
    if (!_isRavenInitialized && _ravenMessageQueue.size() < MAX_ERROR_COUNT)
        _ravenMessageQueue.push_back(std::move(report));
    if (message.empty() && stack.empty()) return;
    // An existing entry keeps its first message: two errors with the same stack and the messages
    // "a" and "b" give one entry with "a" and a count of 2.
    auto& log = _errorLogs.try_emplace(stack.empty() ? message : stack, ErrorLogVO{message, stack, 0}).first->second;
    ++log.count;
    // The 101st different entry flushes the map at once; with fewer, the timer does it.
    if (_errorLogs.size() > MAX_ERROR_COUNT)
        onLogCachedErrors();
    else
        _timer.start(TIMEOUT);
}

RavenAdditionalParameters ErrorLogModel::createSentryAdditionalData(const JsonValue& extra) const {
    RavenAdditionalParameters parameters{.extra = extra.copy()};
    const auto credentials = _session->player;
    // While no player is known, the report carries only `extra`, without tags or activity log.
    if (!credentials) return parameters;
    const std::string playerId = std::to_string(credentials->playerId);
    parameters.user = JsonValue::object();
    parameters.user.set("id", credentials->marketId + " " + playerId)
        .set("username", credentials->playerName)
        .set("market", credentials->marketId)
        .set("world", credentials->worldId)
        .set("playerId", playerId);
    parameters.tags = JsonValue::object();
    parameters.tags.set("market", credentials->marketId).set("world", credentials->worldId);
    if (const auto& hardware = DeviceProfile::current().hardware)
        parameters.tags.set("manufacturer", hardware->manufacturer)
            .set("model", hardware->model)
            .set("osVersion", hardware->sdkVersion);
    parameters.extra.set("activity_log", parseAppActivities());
    return parameters;
}

std::string ErrorLogModel::parseAppActivities() const {
    const auto& activities = _activities->get_activities();
    std::string text = "[MOST RECENT FIRST]:";
    if (activities.empty()) text += "\n";
    // Runs from the newest to the oldest, so three activities are listed as [2], [1], [0]. The
    // test comes before the decrement, which keeps the unsigned index from wrapping inside the
    // loop.
    for (std::size_t i = activities.size(); i-- > 0;) text += "\n[" + std::to_string(i) + "]: " + activities[i];
    return text;
}

void ErrorLogModel::onLogCachedErrors() {
    _timer.stop();
    const auto credentials = _session->player;
    const std::string sender = "Version: " + DeviceProfile::current().versionLabel.value_or("") +
                               " / PlayerID: " + (credentials ? std::to_string(credentials->playerId) : "unknown") +
                               " / ";
    auto records = JsonValue::array();
    for (const auto& [key, log] : std::exchange(_errorLogs, {})) {
        // An entry counted three times starts with "[3x]: ", a single one has no prefix.
        const std::string times = log.count > 1 ? "[" + std::to_string(log.count) + "x]: " : "";
        records.append(JsonValue::object()
                           .set("stack", log.stack.empty() ? "(no stack)" : log.stack)
                           .set("message", times + sender + log.message));
    }
    if (records.view().size() == 0) return;
    // The records go to the world's server while the player is in a world, otherwise to the master
    // server. If no master address is known yet, they are cached.
    if (!_session->get_masterUrl().empty()) return send(records, !_session->get_isInWorld());
    for (const Json record : records.view().items()) _cacheLog.append(JsonValue(record));
}

void ErrorLogModel::sendCachedErrorsToBackend() {
    if (_cacheLog.view().size() > 0) send(std::exchange(_cacheLog, JsonValue::array()), true);
}

void ErrorLogModel::send(const JsonValue& records, bool toMaster) {
    ApiRequest request("ApiDebug", "logClientError");
    request.isMaster = toMaster;
    apiService->doApiCall(request.withParameters(records).withoutNotifications().inBackgroundOnce());
}

}  // namespace korvadia
