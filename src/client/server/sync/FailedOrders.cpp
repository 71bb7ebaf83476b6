#include "server/sync/FailedOrders.h"

#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/errors/ErrorManager.h"
#include "server/errors/Errors.h"
#include "server/sync/NotificationPollingService.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {

void FailedOrders::reset() {
    _number = _known = 0;
    _isToCatchUp = _isAsking = _isOneUnknown = false;
    _lost.reset();
    _waiting.clear();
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
    apiService->doApiCall(question.inBackgroundOnce().onSuccess(this, [order](Json answer) {
        const Finding finding = order.proof->find(answer, order.sentAt);
        if (const bool* const isDone = std::get_if<bool>(&finding); isDone && *isDone) order.successCallback(Json());
    }));
}

void FailedOrders::onNoticeClosed() {
    if (std::exchange(_isToCatchUp, false)) fetchNews();
}

void FailedOrders::onCancel() {
    if (_waiting.empty()) return onNoticeClosed();
    _isToCatchUp = false;  // the next news will do
    endWaiting(make<APIResultError>());
}

void FailedOrders::fetchNews() {
    apiService->doApiCall(askForNews().ahead().onFailure(this, &FailedOrders::onStillUnknown));
}

void FailedOrders::onNews(int failures) {
    if (failures == _known || failures < _number) return;
    if (_isToCatchUp && _errors->get_isShowing()) return;  // he is being asked: they are fetched when he has answered
    _known = _number;
    _isToCatchUp = false;
    if (_lost && _lost->proof) return ask(_lost->proof->question);
    finish(_lost && _lost->figure && _lost->figure() > _lost->figureBefore);
}

void FailedOrders::ask(ApiRequest question) {
    _isAsking = true;
    apiService->doApiCall(question.onlyOnce()
                              .hideFailureToast()
                              .onSuccess(this, &FailedOrders::hear)
                              .onFailure(this, [this](AError& error) {
                                  if (error.is<APIResultError>()) return hear({});
                                  _isAsking = false;
                                  if (!error.is<APIError>()) {  // else it is asked again
                                      _isOneUnknown = true;
                                      finish(false);
                                  }
                                  onStillUnknown(error);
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
    const auto lost = std::exchange(_lost, std::nullopt);
    const bool isOneUnknown = std::exchange(_isOneUnknown, false);
    if (isOneUnknown) _answerLost->dispatch();
    if (isOneUnknown || !isCarriedOut) _readAgain->dispatch();
    for (const auto& next : std::exchange(_waiting, {})) {
        const bool isRepeated = next->apiRequest.townId == lost->townId && next->apiRequest.isSameAs(*lost);
        if (isRepeated && isCarriedOut)
            end(*next, make<APIResultError>());
        else if (isRepeated && isOneUnknown)
            refuse(*next);
        else
            apiService->send(*next);
    }
    if (isCarriedOut) lost->successCallback(Json());
}

// The orders after it

bool FailedOrders::defer(ApiCall& next) {
    if (!_lost || _isAsking) return false;
    _waiting.push_back(&next);
    fetchNews();
    return true;
}

// As a server does it.
void FailedOrders::refuse(ApiCall& repeated) {
    const std::string reason =
        _gettext("Your last order may have been carried out. Please check before you repeat it.");
    _toast->dispatch(reason, true);
    end(repeated, make<APIResultError>(reason));
}

// After a lost answer the next ones go on waiting: "Retry" means them.
void FailedOrders::onStillUnknown(AError& error) {
    if (error.is<APIError>() && _known == _number) return;  // other news have come meanwhile
    if (!error.is<APIError>() || _waiting.empty()) {
        endWaiting(&error);
        return onApiRequestFail(error);
    }
    _isToCatchUp = true;
    for (const auto& next : _waiting) apiService->showWait(*next, false);  // while he is asked
    errorSignal->dispatch(make<APIError>(_waiting.front()->apiRequest));
}

void FailedOrders::endWaiting(const Ref<AError>& error) {
    for (const auto& next : std::exchange(_waiting, {})) end(*next, error);
}

void FailedOrders::end(ApiCall& order, Ref<AError> error) {
    order.fail(std::move(error));
    apiService->complete(order);
}

}  // namespace korvadia
