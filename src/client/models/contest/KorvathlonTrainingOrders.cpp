/*
 * Keeps the orders that train the athlete, and merges the list that the server sends on request
 * into those already stored. A request ends in the merge and the update signal, and only then is
 * the caller told. Due times are in seconds while the clock is in milliseconds, so each comparison
 * multiplies by 1000.
 */
#include "models/contest/KorvathlonTrainingOrders.h"

#include <algorithm>

#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

Ref<TrainingOrderData> TrainingOrderData::parse(Json raw) {
    auto order = make<TrainingOrderData>();
    order->id = raw["id"].integer();
    order->count = raw["count"].integer();
    order->unitsLeft = raw["units_left"].integer();
    order->unitType = raw["unit_type"].text();
    order->createdAt = raw["created_at"].number(0);
    order->toBeCompletedAt = raw["to_be_completed_at"].number(0);
    return order;
}

std::vector<Ref<TrainingOrderData>> KorvathlonTrainingOrders::getTrainingOrdersVector() const {
    std::vector<Ref<TrainingOrderData>> orders;
    // The refs share the stored orders; they aren't copies.
    for (TrainingOrderData& order : records()) orders.push_back(&order);
    return orders;
}

bool KorvathlonTrainingOrders::isAnyOverdue(double serverTimeMs) const {
    auto orders = getTrainingOrdersVector();
    // Orders beyond the four slots are cut off: of six, the last two don't count. The minimum
    // matters, because growing a shorter list would add null refs that the check below then
    // follows.
    orders.resize(std::min<std::size_t>(orders.size(), SLOTS));
    return std::ranges::any_of(orders, [&](auto& order) { return order->toBeCompletedAt * 1000 < serverTimeMs; });
}

void KorvathlonTrainingOrders::getTrainingOrders(Callable<> onEnd) {
    // After a failure the stored orders stay as they were, and no update is signalled.
    apiService->doApiCall(ApiRequest("ApiKorvathlonAthlete", "getTrainingOrders")
                              .inBackground()
                              .onSuccess(this,
                                         [this, onEnd](Json orders) {
                                             onInit(orders);
                                             onEnd();
                                         })
                              .onFailure(this, [onEnd] { onEnd(); }));
}

// The answer may be older than the latest news. So an order that is missing in the answer is deleted only if its time
// is over.
void KorvathlonTrainingOrders::onInit(Json orders) {
    // Deleting comes before storing, so an overdue order that the server still lists is put back.
    // An order due at second 20 stays while the clock shows 20000 ms and goes after that.
    std::erase_if(_data, [now = HeartbeatModel::currentServerTimeMs](auto& entry) {
        return static_cast<TrainingOrderData&>(*entry.second).toBeCompletedAt * 1000 < now;
    });
    for (const Json order : orders.items()) store(order);
    _updateSignal.dispatch();
}

}  // namespace korvadia
