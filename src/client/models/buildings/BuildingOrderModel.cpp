/*
 * Sends the player's wishes for the construction queue to the server and keeps the running orders
 * that the server reports. Plain requests go out through sendOrder(), those that cost gold through
 * sendPremium() and _premium. Records come back through initialize(), update() and deleteModel().
 * _ordersByTown caches a sorted list for each town that was asked about, so code that changes the
 * records must also drop the town's list, or the getters would return outdated orders.
 */
#include "models/buildings/BuildingOrderModel.h"

#include "foundation/texts/Underscore.h"
#include "messages/SoundNames.h"
#include "server/Session.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void BuildingOrderModel::build(const std::string& buildingId, bool hideToasts, bool isReduced,
                               Callable<Json> successCallback) {
    sendOrder(ApiRequest("ApiBuildingOrder", "buildUp")
                  .with("building_id", buildingId)
                  .with("build_for_gold", isReduced)
                  .provenBy(howManyOf(buildingId, false)),
              hideToasts, successCallback);
}

void BuildingOrderModel::tearDown(const std::string& buildingId, bool hideToasts, Callable<Json> successCallback) {
    sendOrder(ApiRequest("ApiBuildingOrder", "tearDown")
                  .with("building_id", buildingId)
                  .provenBy(howManyOf(buildingId, true)),
              hideToasts, successCallback);
}

// The returned function counts the active town's orders for this building in one direction: with
// two orders to build a farm and one to demolish it, build() gets 2 and tearDown() gets 1. The
// town is noted now, not when the function runs, so switching towns meanwhile doesn't change what
// is counted. The id is copied too, as the caller's string may be gone by then.
std::function<double()> BuildingOrderModel::howManyOf(const std::string& buildingId, bool isTearDown) const {
    return howMany([=, townId = _session->activeTownId](const BuildingOrder& order) {
        return order.townId == townId && order.itemType == buildingId && order.isTearDown == isTearDown;
    });
}

void BuildingOrderModel::cancelLastOrder(int townId) {
    const auto& orders = getBuildingOrdersForTown(townId);
    // The list is sorted by completion, so the last to end is at the back. An empty queue gives 0,
    // and the request is sent nevertheless.
    const int last = orders.empty() ? 0 : orders.back()->id;
    sendOrder(ApiRequest("ApiBuildingOrder", "cancel").with("target_town_id", townId).provenBy(howSoonOver(last)),
              false, {});
}

void BuildingOrderModel::sendOrder(ApiRequest request, bool hideToasts, Callable<Json> successCallback) {
    request.shouldHideSuccessToast = hideToasts;
    request.successCallback = successCallback;
    give(request);
}

void BuildingOrderModel::speedupBuildingOrder(int orderId) {
    sendPremium(orderId, ApiRequest("ApiBuildingMain", "finishForGold").with("order_id", orderId));
}

void BuildingOrderModel::instantBuyBuildingOrder(int orderId, int goldCosts) {
    sendPremium(orderId,
                ApiRequest("ApiBuildingOrder", "buyInstant").with("order_id", orderId).with("costs", goldCosts));
}

void BuildingOrderModel::speedupOrder(int orderId, int goldCosts) {
    const std::string text = _ngettext("Reduce construction time by 50% for %s gold?",
                                       "Reduce construction time by 50% for %s gold?", goldCosts);
    _premium.ask({GoldSpending::BUILDING_BUILD_TIME, _gettext("Halve construction time"), text}, goldCosts,
                 {this, &BuildingOrderModel::speedupBuildingOrder, orderId}, whileThereIs(orderId, true));
}

// The sum in the question is also bound into the call that follows the player's consent, so
// instantBuyBuildingOrder() sends the price that was shown.
void BuildingOrderModel::instantBuyOrder(const InstantBuyBuildingOrderVo& wish) {
    const int gold = wish.goldCosts;
    const std::string text =
        wish.isDemolishOrder
            ? _ngettext("Are you sure you want to complete the demolition instantly for %s gold?",
                        "Are you sure you want to complete the demolition instantly for %s gold?", gold)
            : _ngettext("Are you sure you want to instantly complete construction for %s gold?",
                        "Are you sure you want to instantly complete construction for %s gold?", gold);
    _premium.ask({GoldSpending::INSTANT_BUY_BUILDINGS, _gettext("Complete building"), text}, gold,
                 {this, &BuildingOrderModel::instantBuyBuildingOrder, wish.orderId, gold}, whileThereIs(wish.orderId));
}

std::function<bool()> BuildingOrderModel::whileThereIs(int orderId, bool isHalving) {
    // Looks the order up by its id at each check instead of holding the record, so that a deleted
    // or replaced order can be noticed.
    return whileUnchanged([this, orderId] { return get(orderId); }, isHalving);
}

void BuildingOrderModel::sendPremium(int orderId, ApiRequest request) {
    _premium.send(orderId, request.provenBy(howSoonOver(orderId)), SoundNames::PREMIUM_BUILD_TIME,
                  {this, [this] { premiumUsedForOrderSignal.dispatch(); }});
}

void BuildingOrderModel::initialize(Json initialData) {
    // parseData() drops only the lists of towns that have orders in the new data. A town without
    // any would keep its old list if the whole cache weren't cleared here.
    _ordersByTown.clear();
    TimableModel::initialize(initialData);
}

Ref<BuildingOrder> BuildingOrderModel::parseData(Json raw) {
    const auto order = TimableModel::parseData(raw);
    _ordersByTown.erase(order->townId);
    return order;
}

void BuildingOrderModel::update(Json record) {
    if (!store(record)) return;
    ordersOfTownSignal.dispatch(get(record["id"].text())->townId);
    _updateSignal.dispatch();
}

void BuildingOrderModel::deleteModel(Json deletion) {
    // Taken before the base class removes the record: the reference keeps the order alive, so that
    // its town can still be named in the signal.
    const auto order = get(deletion["deleted_id"].text());
    if (!order) return;
    _ordersByTown.erase(order->townId);
    TimableModel::deleteModel(deletion);
    ordersOfTownSignal.dispatch(order->townId);
}

// A paid request may still be marked as running: a logout drops the answer that would end it.
void BuildingOrderModel::reset() {
    TimableModel::reset();
    _ordersByTown.clear();
    _premium.reset();
}

BuildingOrderModel::Orders BuildingOrderModel::getBuildingOrdersForTown(int townId) {
    // An empty list is cached too, so a town without orders isn't searched again at each call.
    const auto [town, isNew] = _ordersByTown.try_emplace(townId);
    if (isNew) {
        town->second = recordsOfTown(townId);
        sortByCompletion(town->second);
    }
    return town->second;
}

BuildingOrderModel::Orders BuildingOrderModel::getAllBuildingOrders(int townId, std::string_view buildingType) {
    Orders orders = getBuildingOrdersForTown(townId);
    // Works on a copy, so the cached list stays whole. The sequence is kept, on which
    // getBuildingOrder() relies when it takes the front.
    std::erase_if(orders, [&](auto& order) { return order->itemType != buildingType; });
    return orders;
}

Ref<BuildingOrder> BuildingOrderModel::getBuildingOrder(int townId, std::string_view buildingType) {
    const auto orders = getAllBuildingOrders(townId, buildingType);
    return orders.empty() ? nullptr : orders.front();
}

Ref<BuildingOrder> BuildingOrderModel::getActiveOrderForTown(int townId) {
    const auto& orders = getBuildingOrdersForTown(townId);
    return orders.empty() ? nullptr : orders.front();
}

}  // namespace korvadia
