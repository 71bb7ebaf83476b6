/*
 * Takes a call to the server and its answer back to the caller. A request is addressed, stamped
 * with time, town and last notification, logged and queued for HTTP, unless it is put off on the
 * way. An answer is logged, perhaps redirected, and checked; a success updates the models, a
 * failure is traced, and only then does `APIService` tell the caller. Both directions share the
 * session: requests read its addresses, keys and towns, while answers may change its world address
 * and first town.
 */
#include "server/api/ApiCommands.h"

#include <algorithm>
#include <utility>

#include "core/Number.h"
#include "foundation/CtraceHelper.h"
#include "foundation/texts/StringUtils.h"
#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "server/GameWorldModel.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/api/BackgroundCalls.h"
#include "server/api/JsonHttpService.h"
#include "server/api/ServerMaintenanceManager.h"
#include "server/errors/Errors.h"
#include "server/sync/FailedOrders.h"
#include "server/sync/NotificationPollingService.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/sync/UpdateService.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

namespace {

constexpr std::size_t LOGGED_CHARACTERS = 200;

// Replaces a parameter that is already there, since a call that is sent again comes through here
// again and must not carry its key or town twice.
void setQuery(ApiRequest& request, std::string_view name, std::string value) {
    auto& query = request.queryParams;
    const auto found =
        std::find_if(query.begin(), query.end(), [&](auto& parameter) { return parameter.first == name; });
    if (found == query.end())
        query.emplace_back(name, std::move(value));
    else
        found->second = std::move(value);
}

// Reads the session at the time of sending, so a call that has waited gets the current address and
// key.
void address(ApiRequest& request, const Session& session) {
    if (request.isMaster) {
        request.requestUrl = session.get_masterUrl() + "/api";
        setQuery(request, ApiRequest::MASTER_SESSION_KEY, session.masterKey);
    } else {
        request.requestUrl = session.worldUrl + "/api";
        setQuery(request, ApiRequest::GAME_SESSION_KEY, session.worldKey);
    }
}

JsonValue queryOf(const ApiRequest& request) {
    auto query = JsonValue::object();
    for (const auto& [name, value] : request.queryParams) query.set(name, value);
    return query;
}

// The details of a refusal, which some refusals carry as JSON in their message.
JsonValue detailsOf(const ApiResponse& response) {
    try {
        const auto details = JsonValue::parse(response.errorMessage);
        // Valid JSON that is not an object, such as a bare number, counts as no details.
        return details.view().isObject() ? details : JsonValue();
    } catch (const JsonError&) {
        // An ordinary message in plain words ends here, as it cannot be parsed.
        return {};
    }
}

// Joins what is known about a refusal. With HTTP status 500, status "x", no fault, no update mode
// and the message "y", it gives: HTTP status 500, status "x": y. The HTTP status is left out if it
// is 0 or 200.
std::string causeOf(const ApiResponse& refusal) {
    std::string cause = refusal.fault.empty() ? "status \"" + refusal.status + '"' : refusal.fault;
    if (refusal.httpStatus != 0 && refusal.httpStatus != 200)
        cause = "HTTP status " + std::to_string(refusal.httpStatus) + ", " + cause;
    if (!refusal.updateMode.empty()) cause += ", update \"" + refusal.updateMode + '"';
    const auto details = detailsOf(refusal);
    const std::string text = details.view() ? details.view().writeForLog(LOGGED_CHARACTERS) : refusal.errorMessage;
    return text.empty() ? cause : cause + ": " + text;
}

// The server may repeat what it was sent, such as a password.
void traceFailure(const ApiCall& call) {
    const ApiRequest& request = call.apiRequest;
    // Goes through the parameters and the query, as the session key is in the query and not among
    // the parameters.
    const auto hide = [&](const std::string& text) {
        return queryOf(request).view().hideSecrets(request.getApiParamsAsObject().view().hideSecrets(text));
    };
    CtraceHelper::addFailure(
        hide(request.requestUrl) + " " + request.get_apiClassName() + "." + request.get_apiFunctionName(),
        hide(causeOf(call.responseData)));
}

}  // namespace

void OnApiCallRequestedCommand::execute(ApiCall& call) {
    // Comes before anything is stamped, so that a call put off here gets its address and time when
    // it really goes out.
    if (_background->defer(call)) return;
    auto& request = call.apiRequest;
    // A request made with `toServerOf` keeps the address and key it has copied, even if the
    // session has others by now.
    if (!request.isAddressFixed) address(request, *_session);
    // Goes to the heartbeat together with the server's time when the answer is checked.
    request.sentAt = toInt(_heartbeat->get_currentServertime() / 1000);
    request.lastNotificationId = _notifications->get_lastNotificationId();
    const bool bringsNews = !request.isMaster && !request.isNotificationsToBeSuppressed;
    // Taken at sending and given to `onNews` after a success, so it does not cover orders that
    // fail while this call is under way.
    request.failedOrders = bringsNews ? _failedOrders->get_failures() : 0;
    // an order that goes out later is still meant for the town in which it was given
    const bool hasWaited = request.isOrder() && request.townId != 0;
    // With no active town and 7 as the first town, the call is for town 7.
    if (!hasWaited) request.townId = _session->activeTownId != 0 ? _session->activeTownId : _session->initialTownId;
    setQuery(request, ApiRequest::TOWN_KEY, std::to_string(request.townId));
    // Comes after the town is set: an order put off here keeps it, and `hasWaited` is true when it
    // returns.
    if (request.isOrder() && _failedOrders->defer(call)) return;
    // Read only when nothing can put the call off any more, so it is the figure right before
    // sending.
    if (request.figure) request.figureBefore = request.figure();

    const std::string line = "API req " + std::to_string(call.callId) + ": " + request.get_apiId() +
                             " p:" + request.get_apiParams().view().writeForLog(LOGGED_CHARACTERS) +
                             " q:" + queryOf(request).view().writeForLog(LOGGED_CHARACTERS) + " ([" +
                             request.requestMethod + "]" + request.requestUrl + ")";
    // The parts are limited one by one, and then the whole line once more.
    _activityLog->dispatch(StringUtils::truncate(line, LOGGED_CHARACTERS));
    _http->enqueue(&call);
}

// The caller is told in any case, even if an error comes up here.
void OnApiCallRespondedCommand::execute(ApiCall& call) {
    // Stands before the `try` and the redirect, so it is told of every answer to an order, even
    // one that only leads to another sending.
    if (call.apiRequest.isOrder()) _failedOrders->onAnswer(call.apiRequest);
    try {
        logAnswer(call);
        // The call is under way again; completing it here would tell the caller before the real
        // answer.
        if (redirect(call)) return;
        check(call);
        if (call.isFulfilled()) {
            // The models are updated before `complete`, so a success callback already finds the
            // new data in them.
            applyNotifications(call);
            showSuccess(call);
        } else {
            traceFailure(call);
            if (call.apiRequest.isOrder()) _failedOrders->add(call);
        }
    } catch (const std::exception& error) {
        // The call keeps the status it has reached: if updating the models fails, it still counts
        // as fulfilled below.
        _logErrorSignals->logError(error);
    }
    // A background call that goes out again must not be completed yet, as its caller would be told
    // twice.
    if (_background->sendAgain(call)) return;
    _apiService->complete(call);
    if (call.isFulfilled()) _failedOrders->onNews(call.apiRequest.failedOrders);
}

// The order matters: the clock is set first, then maintenance is looked for, and the answer's own
// status comes last.
void OnApiCallRespondedCommand::check(ApiCall& call) {
    const int serverTime = call.responseData.serverTimeStampInMs;
    // A server time of 0 means that the answer has none, and the clock is left alone.
    if (call.isFulfilled() && serverTime != 0)
        _heartbeat->setServerTimeFromUnixTimestamp(serverTime, call.apiRequest.sentAt);
    _maintenance->checkApiResponse(call);
    // Skipped if the maintenance check has failed the call, as `fail` would overwrite its error.
    if (call.isFulfilled()) checkStatus(call);
    // Also runs for failed calls. Hosts that may use plain HTTP keep it here; only `redirect`
    // moves them.
    _session->forceSecureWorldUrl();
    const ApiRequest& request = call.apiRequest;
    // A world call in the background or without a failure callback has nobody to report its error.
    // Calls to the master server do not count as silent.
    const bool isSilent = !request.isMaster && (request.isInBackground() || !request.failureCallback);
    const bool endsSession =
        call.errorData && (call.errorData->is<ReloginUserError>() || call.errorData->is<ServerMaintenanceError>());
    if (isSilent && endsSession)
        _errorSignal->dispatch(call.errorData);  // the player may be doing nothing that would tell him
}

void OnApiCallRespondedCommand::logAnswer(const ApiCall& call) {
    const ApiResponse& response = call.responseData;
    const std::string error = response.errorMessage.empty() ? "" : " (" + response.errorMessage + ")";
    const std::string line = "API res " + std::to_string(call.callId) + ": [" + std::to_string(response.httpStatus) +
                             "] " + response.status + error + " : " +
                             response.get_result().writeForLog(LOGGED_CHARACTERS);
    _activityLog->dispatch(StringUtils::truncate(line, LOGGED_CHARACTERS));
}

// A server that may be called by plain HTTP can answer that it wants HTTPS. Then the call is sent again.
bool OnApiCallRespondedCommand::redirect(ApiCall& call) {
    if (call.responseData.httpStatus != ApiResponse::TEMPORARY_REDIRECT_STATUS_CODE) return false;
    const bool isPlain = !call.apiRequest.isMaster && call.apiRequest.requestUrl.starts_with("http://");
    // Tests and sets the flag in one step, so a second redirect of the same call fails instead of
    // going round forever. Master calls and calls by HTTPS fail at the first.
    if (isPlain && !std::exchange(call.isRedirected, true)) {
        // Needs `true`, since without it a host that may use plain HTTP would keep its address and
        // answer the same again.
        _session->forceSecureWorldUrl(true);
        _callRequested->dispatch(call);
        return true;
    }
    // Replaces the status, so `check` skips the answer's own status and the caller gets a failure.
    call.fail(make<APIError>(call.apiRequest));
    return false;
}

void OnApiCallRespondedCommand::checkStatus(ApiCall& call) {
    const ApiResponse& response = call.responseData;
    if (response.status == ApiResponse::OK_STATUS) return;
    if (response.status == ApiResponse::INVALID_SESSION_STATUS)
        return call.fail(make<ReloginUserError>(response.errorMessage));
    if (response.status == ApiResponse::OUTDATED_APP_VERSION_STATUS) {
        // Stored before the call fails, so that whoever handles the error finds the addresses of
        // the stores.
        _gameWorld->appstoreUrl = response.appStoreUrl;
        _gameWorld->playstoreUrl = response.playStoreUrl;
        return call.fail(make<VersionOutdatedError>());
    }
    const auto details = detailsOf(response);
    // Without details there is no town to switch to, and the refusal is handled as a general one
    // below.
    if (response.status == ApiResponse::INVALID_TOWN_STATUS && details.view()) {
        const int townId = toInt(toLeadingInteger(details["kdSwitchtown"].text()));
        // Calls made while no town is active will now go to this town.
        _session->initialTownId = townId;
        return call.fail(make<SwitchTownError>(townId));
    }
    if (response.status == ApiResponse::VERIFICATION_REQUIRED && details.view())
        return call.fail(make<VerificationError>(call.apiRequest, VerificationErrorData(details)));

    // The server's own words are the reason; the general text only stands in for an empty message.
    const std::string reason =
        response.errorMessage.empty() ? _gettext("An internal error has occurred") : response.errorMessage;
    call.fail(make<APIResultError>(reason));
    // Only the toast depends on this; the call has failed either way.
    if (response.status != ApiResponse::FATAL_STATUS && !call.apiRequest.shouldHideFailureToast)
        _toast->dispatch(reason, true);
}

void OnApiCallRespondedCommand::applyNotifications(const ApiCall& call) {
    _polling->updateNotificationArrivalStatus(call.responseData.get_notifications());
    // Set around the dispatch, so that models can tell which town the answer is for. The player
    // may have changed to another since the call was sent.
    _session->answeredTownId = call.apiRequest.townId;
    _updateData->dispatch(call.responseData);
    _session->answeredTownId = 0;
}

void OnApiCallRespondedCommand::showSuccess(const ApiCall& call) {
    if (call.apiRequest.shouldHideSuccessToast) return;
    const ApiResponse& response = call.responseData;
    const Json result = response.get_result()["success"];
    // The answer's own message goes before a text in `success`. A `success` that is no text, such
    // as true, shows nothing by itself.
    if (response.hasSuccess && !response.message.empty())
        _toast->dispatch(response.message);
    else if (result.isText())
        _toast->dispatch(result.text());
}

void CheckResponseForUpdateDataCommand::execute(const ApiResponse& response) {
    // After a logout the world key is empty, and a late answer must not fill the models again.
    if (_session->get_isInWorld()) _updateService->handleResponse(response);
}

void DoDummyFetchCommand::execute() {
    // News is fetched for a town, so there has to be one, in a world that is not down for
    // maintenance.
    if (!_session->get_isInWorld() || _maintenance->get_isServerMaintenanceInProgress() || _session->activeTownId == 0)
        return;
    _notifications->fetchInBackground();
}

void TriggerFetchNotificationCommand::execute() { _notifications->triggerManualNotificationDataUpdate(); }

}  // namespace korvadia
