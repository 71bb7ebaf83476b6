#pragma once

#include <optional>
#include <vector>

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class ApiCall;
class DoDummyFetchSignal;
class ErrorManager;
class ReadAgainSignal;
class ToastNotificationSignal;

// Decides what becomes of orders that have failed.
//
// An order that was refused, or never reached the server, was not carried out: "Retry" sends it again at once.
//
// If an order's answer was lost, the server may have carried the order out. So whatever the player orders next has to
// wait until the news have come, even if it is the lost order once more. If the news prove that it was carried out, it
// has succeeded after all. If they don't, a repetition goes out only if the order is `safeToRepeat`. Otherwise the
// player is asked to check, as a slow server may still carry the order out. In the end, screens read their data again.
class FailedOrders : public BaseModel {
public:
    bool defer(ApiCall& next);  // asked before an order goes out. True: it has to wait for the news
    void onAnswer(const ApiRequest& order) { _underWay -= !order.mayComeTwice(); }
    void add(const ApiCall& failed);
    // To be called when the notice of any error has been closed, not only of an order's. Only one notice is shown at a
    // time, and the order's own may have been dropped.
    void onNoticeClosed();
    void giveUp();              // the player doesn't want to wait for news: waiting orders are dropped
    void onNews(int failures);  // `failures`: how many orders had failed when these news were requested
    int get_failures() const { return _failures; }
    bool get_isSettled() const { return _settledFailures == _failures; }

    void reset();

private:
    void lookWhetherDone(const ApiRequest& order);
    void fetchNews();
    void ask(ApiRequest question, bool isLast = false);
    void hear(Json answer, bool isLast);
    void settle(std::optional<bool> isCarriedOut);       // without a value: it can't be found out
    void end(ApiCall& order, const Ref<AError>& error);  // without an error it has succeeded
    void tellDoubt();
    void onStillUnknown(AError& error);

    int _failures = 0, _settledFailures = 0;
    int _underWay = 0;  // orders that have gone out and have no answer yet
    bool _needsNews = false;
    std::optional<ApiRequest> _lost;
    std::vector<Ref<ApiCall>> _waiting;

    Inject<DoDummyFetchSignal> _fetch;
    Inject<ErrorManager> _errors;
    Inject<ReadAgainSignal> _readAgain;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
