/*
 * Keeps the building levels that the server sends, one record per town, and answers questions
 * about them. update() and deleteModel() change the records first and then send the town's id by
 * _buildingUpdated, so listeners already read the new state.
 */
#include "models/buildings/BuildingsModel.h"

#include <algorithm>

#include "core/Number.h"
#include "models/buildings/DataBuildings.h"
#include "models/town/Orders.h"

namespace korvadia {

Ref<BuildingLevels> BuildingLevels::parse(Json raw) {
    auto buildings = make<BuildingLevels>();
    // The town's own id stands among the levels and must not become a building.
    for (const auto& [type, level] : raw.members())
        if (type != "id") buildings->levels[type] = level.integer();
    return buildings;
}

int BuildingLevels::of(std::string_view buildingType) const {
    const auto found = levels.find(buildingType);
    return found == levels.end() ? 0 : found->second;
}

void BuildingsModel::initialize(Json initialData) {
    if (initialData.has("town_buildings")) BaseUpdatableModel::initialize(initialData["town_buildings"]);
}

void BuildingsModel::update(Json record) {
    if (store(record)) _buildingUpdated->dispatch(record["id"].integer());
}

void BuildingsModel::deleteModel(Json deletion) {
    if (!deletion.has("deleted_id")) return;
    _data.erase(deletion["deleted_id"].text());
    _buildingUpdated->dispatch(deletion["deleted_id"].integer());
}

int BuildingsModel::getBuildingLevelFor(int townId, std::string_view buildingType) const {
    const auto buildings = getBuildingsForTown(townId);
    return buildings ? buildings->of(buildingType) : 0;
}

bool BuildingsModel::hasBuildingWithMinLevelInOneOfHisTowns(std::string_view buildingType, int minBuildingLevel) const {
    for (const BuildingLevels& town : records()) {
        const auto found = town.levels.find(buildingType);
        // A building that the town lacks never counts, not even for a minimum of 0, which of()
        // with its 0 would meet.
        if (found != town.levels.end() && found->second >= minBuildingLevel) return true;
    }
    return false;
}

bool BuildingsModel::hasBuildingMissingDependenciesInTown(std::string_view buildingId, int townId,
                                                          const std::vector<Ref<BuildingOrder>>& runningOrders) const {
    const auto building = DataBuildings::getById(buildingId);
    // An unknown building counts as having nothing missing.
    if (!building) return false;
    return std::any_of(building->dependencies.begin(), building->dependencies.end(), [&](auto& dependency) {
        // Becomes the level after the running orders: a dependency on level 10 is met at level 9
        // with one order to build, and missed at 10 with one to demolish.
        int level = getBuildingLevelFor(townId, dependency.buildingType);
        for (const auto& order : runningOrders)
            if (order->itemType == dependency.buildingType)
                level = boundedInt(level + (order->isTearDown ? -1.0 : 1.0));
        return level < dependency.level;
    });
}

}  // namespace korvadia
