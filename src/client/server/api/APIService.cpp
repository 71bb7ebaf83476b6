/*
 * Turns requests into calls, hands them to the signal that sends them and passes the result to the
 * request's callbacks. Orders are noted from `send` to `complete`, by the call's id, so that views
 * can show the wait. A call that belongs to a question reports through it instead of directly.
 */
#include "server/api/APIService.h"

#include <algorithm>

#include "messages/LogErrorSignals.h"
#include "server/api/ApiCall.h"

namespace korvadia {

void APIService::doApiCall(const ApiRequest& request) {
    const auto call = make<ApiCall>(request);
    join(call->apiRequest);
    send(*call);
}

void APIService::send(ApiCall& call) {
    // Noted before the dispatch, so an order that is held back instead of sent is under way too.
    if (call.apiRequest.isPartOfOrder()) showWait(call, !call.apiRequest.shouldHideIndicator);
    _callRequested->dispatch(call);
}

void APIService::showWait(const ApiCall& order, bool isShown) {
    _orders[order.callId] = isShown;
    ordersChanged.dispatch();
}

// Makes a call part of the question that is being put. An order never is, as it shows its own wait.
void APIService::join(ApiRequest& request) {
    const bool isAnotherTry = bool(request.question);
    // Another try already carries its question and keeps it, whatever question is current now.
    if (!isAnotherTry && !request.isPartOfOrder() && !request.isInBackground()) request.question = Question::current();
    if (request.question) request.question->send(isAnotherTry);
}

bool APIService::get_isWaitToBeShown() const {
    return std::ranges::any_of(_orders, [](auto& order) { return order.second; });
}

void APIService::reset() {
    _orders.clear();
    ordersChanged.dispatch();
}

void APIService::complete(ApiCall& call) {
    // Erased before the caller is told, so its callback no longer finds this order under way.
    // Calls that are not in the map cause no signal.
    if (_orders.erase(call.callId) != 0) ordersChanged.dispatch();
    if (const auto& question = call.apiRequest.question)
        question->tell(call.isFulfilled(), [&] { tell(call); });
    else
        tell(call);
}

void APIService::tell(ApiCall& call) {
    switch (call.callStatus) {
        case ApiCall::CALL_FAILED:
            return call.apiRequest.failureCallback(*call.errorData);
        case ApiCall::CALL_FULFILLED:
            return call.apiRequest.successCallback(call.responseData.get_result());
        case ApiCall::CALL_PENDING:
            return _logErrorSignals->logMessage("ApiCall was encountered in an unexpected state");
    }
}

}  // namespace korvadia
