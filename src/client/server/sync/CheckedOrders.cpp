/*
 * Asks the server a question before each order, and runs the order only if the answer shows that
 * it is still due. Both forms of `send` end in the second, and the first ignores the answer's
 * content.
 */
#include "server/sync/CheckedOrders.h"

#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {

void CheckedOrders::send(const std::function<bool()>& isDue, Callable<> order) {
    send(askForNews(), [isDue](Json) { return isDue(); }, std::move(order));
}

void CheckedOrders::send(ApiRequest question, std::function<bool(Json)> isDue, Callable<> order) {
    // `town` is captured when the question is sent, so a switch of town before the answer cancels
    // the order.
    const auto onAnswer = [=, this, town = _session->activeTownId](Json answer) {
        // the news may have closed the page, or taken the town away
        const bool isPossible = order && town == _session->activeTownId;
        // `isDue` isn't called once the order has become impossible.
        if (isPossible && isDue(answer)) return order();
        _toast->dispatch(_gettext("This has changed in the meantime. Nothing has been done."), true);
        _readAgain->dispatch();
    };
    apiService->doApiCall(question.ahead().onSuccess(this, onAnswer).onFailure(this, &CheckedOrders::onApiRequestFail));
}

}  // namespace korvadia
