#include "playtest/monkey/OrderWatch.h"

#include "messages/ErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "playtest/PracticeGame.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/errors/ErrorManager.h"
#include "server/errors/Errors.h"
#include "server/sync/FailedOrders.h"

namespace korvadia {

namespace {

std::string contentOf(const std::string& call, const std::string& params) {
    // without the id of the last news, which differs each time
    return call + " " + params.substr(0, params.rfind("\"nlreq_id"));
}

}  // namespace

OrderWatch::OrderWatch(PracticeGame& game) : _game(game) {
    game.get<ApiCallRequestedSignal>().add(this, &OrderWatch::onRequest);
    game.get<ApiCallRespondedSignal>().add(this, &OrderWatch::onEnd);
    game.get<ErrorNotificationRespondSignal>().add(this, [this](std::string_view button) {
        _isTold |= !_isToBeTold && button == ErrorNotificationButtonData::BUTTON_TARGET_CANCEL;
    });
    game.get<ToastNotificationSignal>().add(this, [this](const std::string&, bool isError) { _isTold |= isError; });
    game.get<PreLogoutSignal>().add(this, [this] { _hasLeft = true; });
}

void OrderWatch::onRequest(const ApiCall& call) {
    const ApiRequest& order = call.apiRequest;
    // no order, or a call that was requested before, and held back
    if (!order.isOrder() || call.callId <= _lastId) return;
    _lastId = call.callId;
    if (order.retryCount > 0 || order.mayComeTwice()) return;
    const std::string name = order.get_apiClassName() + "." + order.get_apiFunctionName();
    Given& given = _given[contentOf(name, order.get_apiParams().view().writeForLog(10000))];
    if (!_game.get<FailedOrders>().get_isSettled() && _isInDoubt && given.times > 0)
        return;  // the player repeats an order by hand while nobody knows whether it arrived
    ++given.times;
    given.isSafeToRepeat = order.isSafeToRepeat;
    _calls.push_back(name);
}

void OrderWatch::onEnd(const ApiCall& call) {
    if (!call.apiRequest.isOrder() || !call.errorData) return;
    const bool isRefused = !call.errorData->is<APIError>();
    _isInDoubt = call.mayBeCarriedOut();
    _isToBeTold = _isInDoubt && !call.apiRequest.isSafeToRepeat;  // the player must also be told after tapping "Cancel"
    _isTold |= isRefused;
}

void OrderWatch::check(bool isLast) {
    if (_game.get<APIService>().get_isOrderUnderWay() || _game.get<ErrorManager>().get_isShowing()) return;
    if (!_game.get<FailedOrders>().get_isSettled()) {
        if (isLast) complain("The game never asks what has become of an order");
        return;
    }
    const auto calls = _game.servers.takeCalls();
    const auto given = std::exchange(_given, {});
    // after a failed order, the game takes another only when the player has answered the notice
    const bool isTold = std::exchange(_isTold, false) || given.size() > 1;
    if (std::exchange(_hasLeft, false)) return;
    for (const auto& [content, order] : given) {
        int arrived = 0, done = 0;
        for (const auto& call : calls) {
            if (contentOf(call.name, call.params) != content) continue;
            arrived += call.status != "400";
            done += call.status == "ok";
        }
        if ((order.isSafeToRepeat ? done : arrived) > order.times) complain("An order went out twice: " + content);
        if (done < order.times && !isTold) complain("An order was lost without a word: " + content);
    }
}

}  // namespace korvadia
