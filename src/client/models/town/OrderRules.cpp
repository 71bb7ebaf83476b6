/*
 * Derives what the screens need to know about an order from the models for buildings, units and
 * research, and passes purchases on to them. stateOf combines the time left, the price and the
 * reasons against buying, and OrderState::canBeBought draws the conclusion. The kind of an order
 * is told by its dynamic type, both for the state and for the purchase.
 */
#include "models/town/OrderRules.h"

#include "models/academy/BuildingAcademyModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/premium/InstantBuyModel.h"
#include "models/units/AUnitsModel.h"
#include "server/FeatureBlockedModel.h"
#include "server/FeatureModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

OrderState OrderRules::stateOf(const BaseOrderQueueItem& order) const {
    const double now = _heartbeat->get_currentServertime();
    OrderState state;
    // Fills only the inherited time fields; price and the flags keep their defaults until they are
    // set below.
    static_cast<OrderTime&>(state) = order.timeAt(now);
    const auto category = getInstantBuyCategory(order);
    // Otherwise the price stays without a value, which differs from 0: canBeBought accepts a price
    // of 0, but not a missing one.
    if (_features->isInstantBuyEnabled && _prices->hasPrices(category))
        state.price = std::max(0, _prices->getGoldCost(state.secondsLeft, category));

    // Constructions are told by their type and not by the category, since that is also the
    // fallback for unknown kinds. Orders that are neither constructions nor recruitments are left
    // to the academy and are not blocked here.
    if (const auto* construction = dynamic_cast<const BuildingOrderQueueItem*>(&order)) {
        state.isBlocked = hasUnmetDependencies(*construction);
        state.isBeingBought = _construction->isPayingFor(order.orderId);
    } else if (category == InstantBuyModel::UNIT_RECRUITMENT) {
        state.isBlocked = _blocks->isFeatureBlockedForTown(now, "instant_buy", order.townId);
        state.isBeingBought = _recruitment->isPayingFor(order.orderId);
    } else {
        state.isBeingBought = _academy->isPayingFor(order.orderId);
    }
    return state;
}

std::string_view OrderRules::getInstantBuyCategory(const BaseOrderQueueItem& order) {
    if (dynamic_cast<const UnitOrderQueueItem*>(&order)) return InstantBuyModel::UNIT_RECRUITMENT;
    if (dynamic_cast<const ResearchOrderQueueItem*>(&order)) return InstantBuyModel::RESEARCH;
    return InstantBuyModel::BUILDING_CONSTRUCTION;
}

// Only completed levels count, not ordered ones. A special building waits until the old one on its site is torn down. A
// demolition doesn't depend on other buildings.
bool OrderRules::hasUnmetDependencies(const BuildingOrderQueueItem& order) const {
    // A building at level 4 doesn't meet a need for level 5. For a demolition, only needs that
    // name the building itself count.
    const auto isMissing = [&](const BuildingDependency& needed) {
        if (order.get_isTornDown() && needed.buildingType != order.get_buildingId()) return false;
        return _buildings->getBuildingLevelFor(order.townId, needed.buildingType) < needed.level;
    };
    // The building itself is skipped, or its own level would block every further upgrade.
    const auto isInTheWay = [&](std::string_view id) {
        return id != order.get_buildingId() && _buildings->getBuildingLevelFor(order.townId, id) > 0;
    };
    const auto building = DataBuildings::getById(order.get_buildingId());
    // The needs come from the static building data and from the row. A building without static
    // data is judged by its site and the row's list alone.
    return (!order.get_isTornDown() &&
            std::ranges::any_of(DataBuildings::getSiteGroup(order.get_buildingId()), isInTheWay)) ||
           (building && std::ranges::any_of(building->dependencies, isMissing)) ||
           std::ranges::any_of(order.missingDependencies, isMissing);
}

// An order that is none of the three kinds is ignored. Only constructions also carry whether they
// are a demolition.
void OrderRules::instantBuy(const BaseOrderQueueItem& order, int goldCosts) {
    const InstantBuyOrderVo wish{order.orderId, goldCosts};
    if (const auto* construction = dynamic_cast<const BuildingOrderQueueItem*>(&order))
        _construction->instantBuyOrder({wish, construction->get_isTornDown()});
    else if (dynamic_cast<const UnitOrderQueueItem*>(&order))
        _recruitment->instantBuyOrder(wish);
    else if (dynamic_cast<const ResearchOrderQueueItem*>(&order))
        _academy->instantBuyOrder(wish);
}

}  // namespace korvadia
