/*
 * Turns an `ApiCall` into an HTTP request, and the response back into the call's data and outcome.
 * `enqueue` starts the exchange and keeps it in `_running` under the call's id. When it ends,
 * `onLoadingEnded` removes it, fills `responseData` and has `readAnswer` mark the call as
 * fulfilled or failed. Only then is the signal dispatched, so its listeners find a settled call.
 */
#include "server/api/JsonHttpService.h"

#include "core/Loop.h"
#include "foundation/SecureAddress.h"
#include "foundation/device/UserAgentHelper.h"
#include "messages/LogErrorSignals.h"
#include "server/api/ProfilingService.h"
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

constexpr int INVALID_REQUEST_STATUS = 400;
constexpr double ORDER_TIMEOUT = 20'000;  // ms without a byte; short, as the player can do nothing else meanwhile
constexpr std::string_view UPDATING = "updating";  // all that a server in maintenance answers

std::string bodyOf(const ApiRequest& request) {
    return JsonValue::object()
        .set("class_name", request.get_apiClassName())
        .set("method_name", request.get_apiFunctionName())
        .set("params", request.get_apiParams())
        .view()
        .write();
}

// The JSON travels in the query of a GET, and otherwise in the body as a form field, while
// `queryParams` go into the address either way.
HttpRequest httpRequestFor(const ApiRequest& request) {
    HttpRequest http{request.requestUrl, request.requestMethod};
    http.headers = {{"Content-Type", "application/x-www-form-urlencoded"},
                    {std::string(JsonHttpService::API_VERSION_HEADER_NAME), std::to_string(request.apiVersion)},
                    {"User-Agent", UserAgentHelper::getUserAgentString()}};
    http.isUrgent = request.isPartOfOrder();
    if (http.isUrgent) http.timeout = ORDER_TIMEOUT;
    auto query = request.queryParams;
    if (request.requestMethod == "GET")
        query.insert(query.begin(), {"json", bodyOf(request)});
    else
        http.body = formEncoded({{"json", bodyOf(request)}});
    // Parameters without a value are left out: a=x and an empty b give "?a=x".
    std::erase_if(query, [](auto& parameter) { return parameter.second.empty(); });
    if (!query.empty()) http.url += "?" + formEncoded(query);
    return http;
}

}  // namespace

// Every call carries a key or a password, so it goes to secure addresses only.
void JsonHttpService::enqueue(const Ref<ApiCall>& call) {
    profile(*call, "enqueue");
    // A refused call gets an entry too. It keeps `isBusy` true until `refuse` runs, and if a
    // logout has cleared it by then, `refuse` stays silent.
    auto& exchange = _running[call->callId];
    if (isSecureAddress(call->apiRequest.requestUrl)) {
        profile(*call, "Loader Start");
        exchange =
            Http::current().send(httpRequestFor(call->apiRequest), {this, &JsonHttpService::onLoadingEnded, call});
    } else {
        // Posted, so that the caller hears of the refusal only after `enqueue` has returned.
        Loop::current().post(Callable<>(this, &JsonHttpService::refuse, call));
    }
    profile(*call, "enqueue done");
}

void JsonHttpService::refuse(Ref<ApiCall> call) {
    if (_running.contains(call->callId))
        onLoadingEnded({.error = "The address is not secure", .mayHaveArrived = false}, call);
}

void JsonHttpService::profile(const ApiCall& call, std::string_view event) {
    if (_profiling->isEnabled)
        _profiling->logProfilerEvent(std::to_string(call.callId) + " " + call.apiRequest.get_apiId(), event);
}

void JsonHttpService::onLoadingEnded(const HttpResponse& response, Ref<ApiCall> call) {
    profile(*call, "onLoadingComplete");
    _running.erase(call->callId);
    // A call can be sent more than once, so nothing of an earlier answer may remain.
    call->responseData = {};
    call->responseData.httpStatus = response.status;
    call->responseData.mayHaveArrived = response.mayHaveArrived;
    call->responseData.fault = response.error;
    if (!response.isWhole()) _activityLog->dispatch("An error occurred during an api request: " + response.error);
    readAnswer(response, *call);
    _callResponded->dispatch(*call);
    profile(*call, "onLoadingComplete done");
}

void JsonHttpService::readAnswer(const HttpResponse& response, ApiCall& call) {
    // Failed until proven otherwise: each early return below leaves this error in place, and only
    // the last line overturns it.
    call.fail(make<APIError>(call.apiRequest));
    std::string& fault = call.responseData.fault;
    // This body isn't JSON. It is wrapped as a `result`, where `ServerMaintenanceManager` looks
    // for it, and the fault still marks it as no proper answer.
    if (response.body == UPDATING) {
        fault = response.body;
        return call.responseData.parseData(JsonValue::object().set("result", response.body));
    }
    const auto data = safeJsonParse(response.body, fault);
    if (!data.view()) return;
    call.responseData.parseData(data);
    // Error answers are parsed as well, so that their status and message can be read, but they
    // stay failed: 399 can fulfil the call, 400 can't. Whether the server reports success isn't
    // judged here.
    if (response.isWhole() && response.status < INVALID_REQUEST_STATUS) call.fulfil();
}

JsonValue JsonHttpService::safeJsonParse(const std::string& text, std::string& fault) {
    try {
        return JsonValue::parse(text);
    } catch (const JsonError& error) {
        _activityLog->dispatch(std::string("SyntaxError occurred: ") + error.what());
        // An error of the transfer is kept, since a broken body is merely its consequence.
        if (fault.empty()) fault = error.what();
        return {};
    }
}

}  // namespace korvadia
