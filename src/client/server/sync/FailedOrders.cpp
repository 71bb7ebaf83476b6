#include "server/sync/FailedOrders.h"

#include "messages/ErrorSignals.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/errors/ErrorManager.h"
#include "server/errors/Errors.h"
#include "server/sync/NotificationPollingService.h"

namespace korvadia {

void FailedOrders::reset() {
    _number = _known = 0;
    _isToCatchUp = _isAsking = _isOneUnknown = false;
    _lost.reset();
    _deferred = nullptr;
}

void FailedOrders::add(const ApiRequest& order, const AError& error) {
    const bool isLost = error.is<APIError>();
    if (!isLost && (_isAsking || !error.is<APIResultError>())) return;  // a question's refusal is an answer
    ++_number;
    if (!isLost) {
        _fetch->dispatch();
        return lookWhetherDone(order);
    }
    _isToCatchUp = true;
    if (_isAsking) return;  // it is asked again
    _isOneUnknown |= _lost || !order.proof;
    _lost = order;
}

// By another device or player, which may be why it was refused. He goes on meanwhile.
void FailedOrders::lookWhetherDone(const ApiRequest& order) {
    if (!order.proof) return;
    ApiRequest question = order.proof->question;
    apiService->doApiCall(question.inBackground().onSuccess(this, [order](Json answer) {
        const Finding finding = order.proof->find(answer, order.sentAt);
        if (const bool* const isDone = std::get_if<bool>(&finding); isDone && *isDone) order.successCallback(Json());
    }));
}

void FailedOrders::onNoticeClosed() {
    if (std::exchange(_isToCatchUp, false)) fetchNews();
}

void FailedOrders::fetchNews() {
    apiService->doApiCall(
        ApiRequest("ApiNotifications", "mobileDummyFetch").ahead().onFailure(this, [this](AError& error) {
            drop(std::exchange(_deferred, nullptr));
            onApiRequestFail(error);
        }));
}

void FailedOrders::onNews(int failures) {
    if (failures == _known || failures < _number) return;
    if (_isToCatchUp && _errors->get_isShowing()) return;  // he is being asked: they are fetched when he has answered
    _known = _number;
    _isToCatchUp = false;
    _lost && _lost->proof ? ask(_lost->proof->question) : finish(false);
}

void FailedOrders::ask(ApiRequest question) {
    _isAsking = true;
    apiService->doApiCall(question.onlyOnce()
                              .hideFailureToast()
                              .onSuccess(this, &FailedOrders::hear)
                              .onFailure(this, [this](AError& error) {
                                  if (error.is<APIResultError>()) return hear({});
                                  _isAsking = false;
                                  if (error.is<APIError>()) {  // it is asked again
                                      drop(std::exchange(_deferred, nullptr));
                                  } else {
                                      _isOneUnknown = true;
                                      finish(false);
                                  }
                                  onApiRequestFail(error);
                              }));
}

void FailedOrders::hear(Json answer) {
    _isAsking = false;
    const Finding finding = _lost->proof->find(answer, _lost->sentAt);
    if (const auto* const next = std::get_if<ApiRequest>(&finding))
        ask(*next);
    else
        finish(std::get<bool>(finding));
}

void FailedOrders::finish(bool isCarriedOut) {
    const auto order = std::exchange(_lost, std::nullopt);
    const bool isOneUnknown = std::exchange(_isOneUnknown, false);
    const Ref<ApiCall> again = std::exchange(_deferred, nullptr);
    if (isOneUnknown) _answerLost->dispatch();
    if (isOneUnknown || !isCarriedOut) _readAgain->dispatch();
    if (again) isOneUnknown || isCarriedOut ? drop(again) : _callRequested->dispatch(*again);
    if (isCarriedOut) order->successCallback(Json());
}

// The same order again

// What it asks for, and where, without the news that it brings along.
static std::string contentOf(const ApiRequest& order) {
    return std::to_string(order.townId) + order.get_apiId() +
           order.getApiParamsAsObject().set("nlreq_id", 0).view().write();
}

bool FailedOrders::defer(ApiCall& again) {
    if (!_lost || _isAsking || contentOf(*_lost) != contentOf(again.apiRequest)) return false;
    drop(std::exchange(_deferred, &again));
    fetchNews();
    return true;
}

void FailedOrders::drop(const Ref<ApiCall>& order) {
    if (!order) return;
    order->fail(make<APIResultError>());
    apiService->complete(*order);
}

}  // namespace korvadia
