/*
 * Detects that a server is in maintenance, polls it until the update is over, and then has the
 * player logged in again. `checkApiResponse` may replace a call's outcome, and remembers the
 * refused call, whose server is the one to poll. Polling starts at once for a world call with an
 * active town, and otherwise when the error is announced. It also demands a new login when a
 * world's server changes its version by a hard update.
 */
#include "server/api/ServerMaintenanceManager.h"

#include <algorithm>
#include <iterator>

#include "messages/ErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

constexpr int SERVER_MAINTENANCE_STATUS_CODE = 503;
constexpr int INVALID_REQUEST_STATUS_CODE = 400;  // some servers refuse an unknown call so
constexpr std::string_view SERVER_MAINTENANCE_BODY_CONTENT = "updating";
constexpr const char* POLLED_CLASS = "ApiUpdateDummy";
constexpr std::string_view SERVER_UPDATE_TYPE_HARD = "hard";
constexpr double POLL_INTERVALS[] = {10'000, 20'000, 30'000, 60'000};
constexpr int POLL_INTERVAL_REPEATS = 6;  // how often each interval is used before the next

}  // namespace

void ServerMaintenanceManager::postConstruct() { _errorSignal->add(this, &ServerMaintenanceManager::onErrorShown); }

void ServerMaintenanceManager::reset() {
    _refused.reset();
    _isActive = false;
    _nextPoll.stop();
}

void ServerMaintenanceManager::checkApiResponse(ApiCall& call) {
    checkForMaintenance(call);
    // From a master server, a failed answer in readable JSON counts as a refusal too. The changed
    // error type lets `onPollFailed` tell a refusal from a lost poll.
    const bool isRefused = call.responseData.httpStatus == INVALID_REQUEST_STATUS_CODE ||
                           (call.apiRequest.isMaster && call.responseData.fault.empty());
    if (call.apiRequest.get_apiClassName() == POLLED_CLASS && !call.isFulfilled() && isRefused)
        call.fail(make<APIResultError>());
    if (call.callStatus != ApiCall::CALL_FAILED) checkForUpdate(call);
}

void ServerMaintenanceManager::checkForMaintenance(ApiCall& call) {
    if (call.responseData.httpStatus != SERVER_MAINTENANCE_STATUS_CODE ||
        call.responseData.get_result().text() != SERVER_MAINTENANCE_BODY_CONTENT)
        return;
    call.fail(make<ServerMaintenanceError>());
    // The polls themselves get this answer as long as the update lasts, and mustn't replace the
    // call that started it all.
    if (_isActive) return;
    _refused = call.apiRequest;
    if (!_refused->isMaster && _session->activeTownId != 0) startPolling();
}

void ServerMaintenanceManager::onErrorShown(const Ref<AError>& error) {
    if (_refused && error->is<ServerMaintenanceError>()) startPolling();
}

void ServerMaintenanceManager::startPolling() {
    // Both ways of starting can be taken for the same refusal; the second mustn't set the count
    // back.
    if (std::exchange(_isActive, true)) return;
    _pollCount = 0;
    scheduleNextPoll();
}

void ServerMaintenanceManager::checkForUpdate(ApiCall& call) {
    const std::string& version = call.responseData.serverVersion;
    // Forgetting the version makes the next world answer a fresh start instead of a change.
    if (call.apiRequest.isMaster) return _currentServerVersion.reset();
    // The first version counts as known: with nothing stored, "1.0" is compared with itself. If
    // "1.1" follows, it differs from the stored "1.0". It is stored whatever the update mode, so a
    // change is noticed once.
    const bool isNew = std::exchange(_currentServerVersion, version).value_or(version) != version;
    if (!isNew || call.responseData.updateMode != SERVER_UPDATE_TYPE_HARD) return;
    call.fail(make<ReloginUserError>());
}

void ServerMaintenanceManager::set_isResting(bool isResting) {
    _isResting = isResting;
    _nextPoll.stop();
    if (_isActive && !isResting) poll();
}

void ServerMaintenanceManager::scheduleNextPoll() {
    if (_isResting) return;
    // Counts 0 to 5 give 10 s, 6 to 11 give 20 s, and from 18 on it stays at 60 s.
    const auto stage = std::min<std::size_t>(_pollCount / POLL_INTERVAL_REPEATS, std::size(POLL_INTERVALS) - 1);
    _nextPoll.start(POLL_INTERVALS[stage]);
}

void ServerMaintenanceManager::poll() {
    ++_pollCount;
    // Scheduled before the answer is known, so a lost poll doesn't end the polling.
    scheduleNextPoll();
    _apiService->doApiCall(ApiRequest(POLLED_CLASS, "read")
                               .toServerOf(*_refused)
                               .withoutNotifications()
                               .hideFailureToast()
                               .onSuccess(this, &ServerMaintenanceManager::onPollAnswered)
                               .onFailure(this, &ServerMaintenanceManager::onPollFailed));
}

// A master server may not know the call, and answer anything.
void ServerMaintenanceManager::onPollAnswered(Json result) {
    const Json running = result["running_updates"];
    // For a master server, a missing figure reads as 0 and ends the wait; a world's server must
    // state the 0 itself.
    if (isAskingMaster() ? running.integer() == 0 : running && running.number() == 0) finish();
}

// Some failures show that the server is back: it refuses this session or this version of the app, or it is a master
// server, which doesn't know the call. Asking on would change nothing.
void ServerMaintenanceManager::onPollFailed(AError& error) {
    const bool isUnknownCall = error.is<APIResultError>() && isAskingMaster();
    if (isUnknownCall || error.is<ReloginUserError>() || error.is<VersionOutdatedError>()) finish();
}

void ServerMaintenanceManager::finish() {
    // Polls may overlap, and a late answer finds `_refused` already cleared.
    if (!_isActive) return;
    // Read first, as `reset` drops the refused call.
    const bool isFromLoginForm = _refused->isFromLoginForm;
    reset();
    _hideError->dispatch();
    if (!isFromLoginForm) _reLogin->dispatch();
}

}  // namespace korvadia
