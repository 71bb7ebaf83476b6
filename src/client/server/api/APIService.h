#pragma once

#include <map>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class ApiCall;
class ApiCallRequestedSignal;
class ApiRequest;
class LogErrorSignals;

// The one way to a game server and back. Every call ends in exactly one of its callbacks, in a later turn; only a
// logout from the world drops calls without a word.
class APIService : public Listener {
public:
    void doApiCall(const ApiRequest& request);
    void send(ApiCall& call);  // one that has waited for another

    // Tells the caller how the call ended.
    void complete(ApiCall& call);

    // From the moment an order is sent until its answer has come, has failed or is dropped by a logout.
    bool get_isOrderUnderWay() const { return !_orders.empty(); }
    bool get_isWaitToBeShown() const;  // the views of the other orders do it themselves
    void showWait(const ApiCall& order, bool isShown);
    Signal<> ordersChanged;

    void reset();

private:
    void join(ApiRequest& request);
    void tell(ApiCall& call);

    std::map<unsigned, bool> _orders;  // by their calls: whether the wait is to be shown

    Inject<ApiCallRequestedSignal> _callRequested;
    Inject<LogErrorSignals> _logErrorSignals;
};

}  // namespace korvadia
