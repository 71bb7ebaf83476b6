/*
 * Gives each training order a threshold when its record is parsed, and hands out a town's orders
 * as filtered and sorted copies of the list.
 */
#include "models/units/UnitOrderModel.h"

#include "models/units/DataUnits.h"
#include "server/GameWorldModel.h"

namespace korvadia {

UnitOrderModel::Order UnitOrderModel::parseData(Json raw) {
    const auto order = TimableModel::parseData(raw);
    // Falls as the world gets faster, but not below 2: speed 1 gives 20, speed 4 gives 5 and speed
    // 20 gives 2.
    order->speedupThreshold = std::max(2, boundedInt(SPEEEDUP_THRESHOLD_FACTOR / _world->gameSpeed));
    return order;
}

UnitOrderModel::Orders UnitOrderModel::getUnitOrdersForTown(int townId, std::string_view kind) const {
    Orders orders = recordsOfTown(townId);
    std::erase_if(orders, [&](auto& order) { return !matchesRequestedOrderType(*order, kind); });
    std::stable_sort(orders.begin(), orders.end(),
                     [](auto& a, auto& b) { return compareOrdersByTypeThenFinishTime(*a, *b) < 0; });
    return orders;
}

UnitOrderModel::Order UnitOrderModel::getOrderById(int orderId, const Orders& orders) {
    const auto found = std::ranges::find_if(orders, [&](auto& order) { return order->orderId == orderId; });
    return found == orders.end() ? nullptr : *found;
}

int UnitOrderModel::compareOrdersByTypeThenFinishTime(const UnitOrderQueueItem& a, const UnitOrderQueueItem& b) {
    const auto rank = [](auto& order) {
        // `false` sorts before `true`, so land orders come first and the time decides only within
        // a group.
        return std::pair(order.unitType != DataUnits::TYPE_GROUND, order.completedAtUTC);
    };
    return (rank(a) > rank(b)) - (rank(a) < rank(b));
}

}  // namespace korvadia
