#pragma once

#include <map>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class ApiCall;
class ApiCallRequestedSignal;
class ApiRequest;
class LogErrorSignals;

// Every call to the servers goes through here. It ends with exactly one of its callbacks, in a later turn of the loop;
// only a logout from the world drops calls silently.
class APIService : public Listener {
public:
    void doApiCall(const ApiRequest& request);
    void send(ApiCall& call);  // sends a call that had to wait

    // Tells the caller how the call ended.
    void complete(ApiCall& call);

    // True from the moment when an order is sent until it is answered, has failed or is dropped by a logout.
    bool get_isOrderUnderWay() const { return !_orders.empty(); }
    bool get_isWaitToBeShown() const;  // by the loading indicator; some orders' views show the wait themselves
    void showWait(const ApiCall& order, bool isShown);
    Signal<> ordersChanged;

    void reset();

private:
    void join(ApiRequest& request);
    void tell(ApiCall& call);

    std::map<unsigned, bool> _orders;  // by the call's id: whether the indicator shows the wait

    Inject<ApiCallRequestedSignal> _callRequested;
    Inject<LogErrorSignals> _logErrorSignals;
};

}  // namespace korvadia
