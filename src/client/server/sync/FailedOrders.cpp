#include "server/sync/FailedOrders.h"

#include <algorithm>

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

static std::string doubt() {
    return _gettext("Your last order may have been carried out. Please check before you repeat it.");
}

void FailedOrders::reset() {
    if (_lost || _underWay > 0) tellDoubt();  // the player leaves the world, so nothing can show it any more
    _failures = _settledFailures = _underWay = 0;
    _needsNews = false;
    _lost.reset();
    _waiting.clear();
}

void FailedOrders::add(const ApiCall& failed) {
    const ApiRequest& order = failed.apiRequest;
    const bool isLost = failed.errorData->is<APIError>() || failed.mayBeCarriedOut();
    if (!isLost && !failed.errorData->is<APIResultError>()) return;
    ++_failures;
    if (isLost) {
        _needsNews = true;
        if (!order.mayComeTwice() && failed.mayBeCarriedOut()) _lost = order;
    } else {
        _fetch->dispatch();
        lookWhetherDone(order);
    }
}

// An order may have been refused because another device or player has already done the same. This is found out in the
// background, and the player can go on meanwhile.
void FailedOrders::lookWhetherDone(const ApiRequest& order) {
    if (!order.proof) return;
    ApiRequest question = order.proof->question;
    apiService->doApiCall(question.inBackgroundOnce().onSuccess(this, [order](Json answer) {
        const Finding finding = order.proof->find(answer, order.sentAt);
        if (const bool* const isDone = std::get_if<bool>(&finding); isDone && *isDone) order.successCallback(Json());
    }));
}

bool FailedOrders::defer(ApiCall& next) {
    _needsNews = false;
    if (!_lost) {  // no order is in doubt, and the answer to this one will bring the news
        _underWay += !next.apiRequest.mayComeTwice();
        return false;
    }
    _waiting.push_back(&next);
    fetchNews();
    return true;
}

void FailedOrders::onNoticeClosed() {
    if (std::exchange(_needsNews, false)) _lost ? fetchNews() : _fetch->dispatch();
}

void FailedOrders::giveUp() {
    _needsNews = false;
    for (const auto& next : std::exchange(_waiting, {})) end(*next, make<APIResultError>());
}

void FailedOrders::fetchNews() {
    apiService->doApiCall(askForNews().ahead().onFailure(this, &FailedOrders::onStillUnknown));
}

void FailedOrders::onNews(int failures) {
    if (failures == _settledFailures || failures < _failures) return;
    // an error is on show: the news are fetched when the player has answered it
    if (_needsNews && _errors->get_isShowing()) return;
    _settledFailures = _failures;
    _needsNews = false;
    if (!_lost) return settle(false);
    if (_lost->proof) return ask(_lost->proof->question);
    if (_lost->figure && _lost->figure() - _lost->figureBefore > 0.5) return settle(true);
    _lost->isSafeToRepeat ? settle(false) : settle({});
}

void FailedOrders::ask(ApiRequest question, bool isLast) {
    // If the server wants the question confirmed, the order is given up before the answer comes.
    const auto onAnswer = [=, this, failures = _failures](Json answer) {
        if (failures == _failures) hear(answer, isLast);
    };
    apiService->doApiCall(
        question.ahead().hideFailureToast().onSuccess(this, onAnswer).onFailure(this, [=, this](AError& error) {
            if (error.is<APIResultError>()) return onAnswer({});
            ++_failures;
            onStillUnknown(error);
        }));
}

void FailedOrders::hear(Json answer, bool isLast) {
    const Finding finding = _lost->proof->find(answer, _lost->sentAt);
    if (const bool* const isCarriedOut = std::get_if<bool>(&finding)) return settle(*isCarriedOut);
    isLast ? settle({}) : ask(std::get<ApiRequest>(finding), true);
}

void FailedOrders::onStillUnknown(AError& error) {
    // the order is still in doubt, as no other news have come meanwhile
    const bool isOpen = _lost && _settledFailures != _failures;
    if (!error.is<APIError>()) {
        if (isOpen) settle({});
        return onApiRequestFail(error);
    }
    if (!isOpen) return;
    _needsNews = true;
    // hides the indicator while the player is asked
    for (const auto& next : _waiting) apiService->showWait(*next, false);
    errorSignal->dispatch(make<NewsLostError>());
}

void FailedOrders::settle(std::optional<bool> isCarriedOut) {
    const auto lost = std::exchange(_lost, std::nullopt);
    const auto waiting = std::exchange(_waiting, {});
    const bool isSeen = isCarriedOut == true && lost->proof;  // the page learns all it needs from the order's success
    if (!isSeen) _readAgain->dispatch();                      // first, as the success may open another page
    const auto isSame = [&](const Ref<ApiCall>& next) {
        return next->apiRequest.townId == lost->townId && next->apiRequest.isSameAs(*lost);
    };
    const bool isRepeated = std::ranges::any_of(waiting, isSame);
    // first, so that calls which follow the success go out before the waiting orders
    if (isCarriedOut == true && !isRepeated) lost->successCallback(Json());
    for (const auto& next : waiting) {
        if (isCarriedOut == false || !isSame(next))
            apiService->send(*next);
        else
            end(*next, isCarriedOut ? nullptr : make<APIResultError>(doubt()));
    }
    if (!isCarriedOut && (waiting.empty() || isRepeated)) tellDoubt();
}

void FailedOrders::tellDoubt() { _toast->dispatch(doubt(), true, 4500); }

void FailedOrders::end(ApiCall& order, const Ref<AError>& error) {
    error ? order.fail(error) : order.fulfil();
    apiService->complete(order);
}

}  // namespace korvadia
