/*
 * Turns a town's orders into rows for the construction queue. It walks the orders as given and
 * sums up in `changes` how the earlier ones alter each building's level, so the orders should come
 * in the sequence in which they end. The rows are sorted by completion only afterwards.
 */
#include "models/buildings/BuildingOrdersFactory.h"

#include <algorithm>
#include <map>

#include "core/Number.h"
#include "models/buildings/BuildingBuildData.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/town/Orders.h"

namespace korvadia {

namespace {

using LevelChanges = std::map<std::string, int, std::less<>>;  // how the orders so far change each building's level

int changeOf(const LevelChanges& changes, const std::string& buildingType) {
    const auto found = changes.find(buildingType);
    return found == changes.end() ? 0 : found->second;
}

bool isInstantBuyable(const BuildingOrder& order, const BuildingLevels& current, const LevelChanges& changes) {
    const auto building = DataBuildings::getById(order.itemType);
    // Dependencies matter only for building, so a demolition passes unchecked.
    if (order.isTearDown || !building) return true;
    return std::all_of(building->dependencies.begin(), building->dependencies.end(), [&](auto& dependency) {
        return double(current.of(dependency.buildingType)) + changeOf(changes, dependency.buildingType) >=
               dependency.level;
    });
}

}  // namespace

std::vector<Ref<BaseOrderQueueItem>> BuildingOrdersFactory::createBuildingIOrderList(
    const std::vector<Ref<BuildingOrder>>& orders, const BuildingBuildData& buildData,
    const BuildingLevels& currentBuildings, double currentServerTime) {
    std::vector<Ref<BaseOrderQueueItem>> items;
    LevelChanges changes;
    for (const auto& order : orders) {
        const auto& type = order->itemType;
        const auto data = buildData.getBuildingDataFor(type);
        // A skipped order isn't counted in `changes` either.
        if (!data || !DataBuildings::getById(type)) continue;

        // The level before this order: at level 5, two orders to build the same type get 5 and
        // then 5 + 1 = 6.
        const int levelBefore = boundedInt(double(currentBuildings.of(type)) + changeOf(changes, type));
        const auto item = make<BuildingOrderQueueItem>(order, *data, levelBefore, currentServerTime);
        // Must be tested before this order's own entry is added to `changes`, or each order would
        // seem to wait for itself.
        if (changes.contains(type))
            item->missingDependencies.push_back({type, BuildingDependency::WAITS_FOR_EARLIER_ORDER});
        changes[type] += order->isTearDown ? -1 : 1;
        item->isInstantbuyable = isInstantBuyable(*order, currentBuildings, changes);
        items.push_back(item);
    }
    sortByCompletion(items);
    if (!items.empty()) items.back()->set_cancelable(true);  // only the last order can be cancelled
    return items;
}

}  // namespace korvadia
