/*
 * Wraps both callbacks of a request, so that success and failure alike free the pair of town and
 * subject that was taken when it was sent.
 */
#include "models/units/PendingOrders.h"

#include "models/town/TownModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void PendingOrders::send(const std::string& subject, ApiRequest request) {
    const std::pair order{_towns->get_activeTownId(), subject};
    if (!_waiting.insert(order).second) return;
    request.onSuccess(this, [this, order, tell = request.successCallback](Json result) {
        // Freed before the request's own callback runs, so that callback can already send the same
        // order again.
        _waiting.erase(order);
        tell(result);
    });
    request.onFailure(this, [this, order, tell = request.failureCallback](AError& error) {
        _waiting.erase(order);
        tell(error);
    });
    _api->doApiCall(request.onlyOnce());
}

}  // namespace korvadia
