/*
 * Reads orders from the server's JSON, turns them into rows for the screens and computes their
 * progress. A building's row is made from a BuildingOrder and the current level, while a unit's
 * row is parsed directly. timeOf derives progress from the start, the end and a server time in
 * milliseconds, whereas the orders keep whole seconds. For the running unit order, countDown turns
 * the time into a number of units and tells listeners when it changes.
 */
#include "models/town/Orders.h"

#include <cmath>

#include "models/buildings/BuildingBuildData.h"
#include "models/buildings/DataBuildings.h"
#include "models/units/DataUnits.h"

namespace korvadia {

Ref<BuildingOrder> BuildingOrder::parse(Json raw) {
    auto order = make<BuildingOrder>();
    order->id = raw["id"].integer();
    order->townId = raw["town_id"].integer();
    order->itemType = raw["building_type"].text();
    order->isTearDown = raw["tear_down"].flag();
    order->createdAtUTC = raw["created_at"].integer();
    order->completedAtUTC = raw["to_be_completed_at"].integer();
    order->cancelRefund = ResourcesVo::parse(raw["cancel_refund"]);
    return order;
}

// The present time is rounded down, as on the server, so that a price that is calculated from the time left is never
// too low.
OrderTime timeOf(int createdAtUTC, int completedAtUTC, double serverTimeMs) {
    // For an order from second 100 to 200, a time of 150.9 s counts as 150 and gives 50 seconds
    // left and 50 percent. The differences are doubles, so they can't overflow.
    const double now = std::floor(serverTimeMs / 1000), duration = double(completedAtUTC) - createdAtUTC;
    // Before the start, the start replaces the present: at second 80 the same order shows 100
    // seconds and 0 percent. After the end it stays at 0.
    const double left = std::max(0.0, completedAtUTC - std::max<double>(createdAtUTC, now));
    return {.secondsLeft = boundedInt(left),
            .percent = duration > 0 ? toInt(roundNearest((duration - left) / duration * 100)) : 0,
            .isWaiting = now < createdAtUTC};
}

// The order is copied into the member and not moved, because the rest of the constructor still
// reads the parameter. From level 3, a demolition leads to 2 and a construction to 4.
BuildingOrderQueueItem::BuildingOrderQueueItem(Ref<BuildingOrder> order, int currentBuildingLevel)
    : order(order),
      levelFrom(currentBuildingLevel),
      levelTo(boundedInt(currentBuildingLevel + (order->isTearDown ? -1.0 : 1.0))) {
    // For an unknown building, the name and the texture stay empty.
    if (const auto building = DataBuildings::getById(order->itemType)) {
        itemType = building->name;
        textureId = building->iconTextureId;
    }
    orderId = order->id;
    townId = order->townId;
    createdAtUTC = order->createdAtUTC;
    completedAtUTC = order->completedAtUTC;
    completeOrderTimeInSeconds = order->get_completeOrderTimeInSeconds();
    refunds = order->cancelRefund;
}

// Only this constructor sets the missing dependencies and the seconds left; with the other one
// they stay empty and 0. setCurrentTime needs the completion time that the other constructor has
// filled in.
BuildingOrderQueueItem::BuildingOrderQueueItem(Ref<BuildingOrder> order, const BuildingData& buildData,
                                               int currentBuildingLevel, double serverTimeMs)
    : BuildingOrderQueueItem(std::move(order), currentBuildingLevel) {
    missingDependencies = buildData.missingDependencies;
    setCurrentTime(serverTimeMs);
}

Ref<UnitOrderQueueItem> UnitOrderQueueItem::parse(Json raw) {
    auto order = make<UnitOrderQueueItem>();
    order->orderId = raw["id"].integer();
    order->townId = raw["town_id"].integer();
    order->itemType = raw["unit_type"].text();
    order->unitType = raw["kind"].text();
    order->unitsOrdered = raw["count"].integer();
    order->itemsLeft = raw["units_left"].integer();
    order->completedAtUTC = raw["to_be_completed_at"].integer();
    order->createdAtUTC = raw["created_at"].integer();
    order->completeOrderTimeInSeconds = difference(order->completedAtUTC, order->createdAtUTC);
    // Without this entry refunds stays null. ResourcesVo::parse reads only wood, stone and iron,
    // so favor and population are added here.
    if (const Json refund = raw["refund_for_single_unit"]) {
        order->refunds = ResourcesVo::parse(refund);
        order->refunds->favor = refund["favor"].integer();
        order->refunds->population = refund["pop"].integer();
    }
    return order;
}

std::string UnitOrderQueueItem::get_textureId() const {
    return DataUnits::isValidUnitId(itemType) ? DataUnits::getTextureId(itemType)
                                              : DataUnits::getUnknownUnit()->textureId;
}

std::string UnitOrderQueueItem::get_translatedUnitName() const { return DataUnits::getName(itemType); }

// The division drops the remainder: 100 seconds for 3 units give 33 each.
int UnitOrderQueueItem::get_buildTimePerUnitInSeconds() const {
    return unitsOrdered > 0 ? difference(completedAtUTC, createdAtUTC) / unitsOrdered : 0;
}

// Rounds up, so the unit in training still counts: at 60 seconds each, 61 seconds left mean 2
// units.
int UnitOrderQueueItem::calculateUnitsLeft(double serverTimeMs) const {
    const int perUnit = get_buildTimePerUnitInSeconds();
    return perUnit > 0 ? std::max(0, divideUp(roundUp(completedAtUTC - serverTimeMs / 1000), perUnit)) : 0;
}

void UnitOrderQueueItem::countDown(double serverTimeMs) {
    const int left = calculateUnitsLeft(serverTimeMs);
    // The estimate can exceed the order: 100 seconds at 33 each give 4 of 3 units, so such values
    // are ignored. exchange returns the old count, so listeners hear only of real changes.
    if (left < unitsOrdered && std::exchange(itemsLeft, left) != left) onChange.dispatch();
}

}  // namespace korvadia
