#pragma once

#include "models/town/Orders.h"
#include "server/time/TimableModel.h"

namespace korvadia {

class GameWorldModel;

// The units that are being trained in the player's towns. An update replaces the order's record.
class UnitOrderModel : public TimableModel<UnitOrderQueueItem> {
public:
    static constexpr int SPEEEDUP_THRESHOLD_FACTOR = 20;
    using Order = Ref<UnitOrderQueueItem>;
    using Orders = std::vector<Order>;

    UnitOrderModel() : TimableModel("unit_orders") {}

    // Land units come before ships, and in each group the first to end comes first.
    Orders getUnitOrdersForTown(int townId, std::string_view kind = UnitOrderQueueItem::TYPE_ALL) const;
    Orders getGroundUnitOrdersForTown(int townId) const { return getUnitOrdersForTown(townId, "ground"); }
    Orders getNavalUnitOrdersForTown(int townId) const { return getUnitOrdersForTown(townId, "naval"); }
    int getNumberOfRunningOrdersForTown(int townId) const { return static_cast<int>(recordsOfTown(townId).size()); }

    static Order getOrderById(int orderId, const Orders& orders);
    Order getGroundOrderById(int id, int townId) const { return getOrderById(id, getGroundUnitOrdersForTown(townId)); }
    Order getNavalOrderById(int id, int townId) const { return getOrderById(id, getNavalUnitOrdersForTown(townId)); }
    Order getAnyOrderById(int id, int townId) const { return getOrderById(id, recordsOfTown(townId)); }

    static bool matchesRequestedOrderType(const UnitOrderQueueItem& order, std::string_view kind) {
        return kind == UnitOrderQueueItem::TYPE_ALL || order.unitType == kind;
    }
    static int compareOrdersByTypeThenFinishTime(const UnitOrderQueueItem& a, const UnitOrderQueueItem& b);

protected:
    Order parseData(Json raw) override;

private:
    Inject<GameWorldModel> _world;
};

}  // namespace korvadia
