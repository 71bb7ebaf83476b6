/*
 * Reads the server's verdict on what can be built in a town and at what price.
 * BuildingBuildData::parse creates one BuildingData for each building and files it under its id;
 * get_requirementsText later turns the missing dependencies into text for the player.
 */
#include "models/buildings/BuildingBuildData.h"

#include "foundation/texts/Underscore.h"
#include "models/buildings/DataBuildings.h"

namespace korvadia {

Ref<BuildingData> BuildingData::parse(std::string buildingType, Json raw) {
    auto data = make<BuildingData>();
    data->buildingType = std::move(buildingType);
    data->canUpgrade = raw["can_upgrade"].flag();
    data->canUpgradeReduced = raw["can_upgrade_reduced"].flag();
    data->canTearDown = raw["can_tear_down"].flag();
    for (const Json missing : raw["missing_dependencies"].items())
        data->missingDependencies.push_back({missing["name"].text(), missing["needed_level"].integer()});
    data->hasMaxLevel = raw["has_max_level"].flag();
    data->level = raw["level"].integer();
    data->nextLevel = raw["next_level"].integer();
    data->tearDownLevel = raw["tear_down_level"].integer();
    data->isSpecial = raw["special"].flag();
    data->resourceCost = ResourcesVo::parse(raw["resources_for"]);
    data->resourceCostReduced = ResourcesVo::parse(raw["resources_for_reduced"]);
    data->hasEnoughStorage = raw["enough_storage"].flag();
    data->hasEnoughResources = raw["enough_resources"].flag();
    data->buildingTime = raw["building_time"].text();
    data->populationCost = raw["population_for"].integer();
    // The population comes in a field of its own and is copied into both prices, so that each is
    // complete by itself. This has to follow the two parses above, which create the objects it
    // writes to.
    data->resourceCost->population = data->resourceCostReduced->population = data->populationCost;
    data->populationRefund = raw["population_free"].integer();
    data->isGroupLocked = raw["group_locked"].flag();
    return data;
}

std::string BuildingData::get_requirementsText() const {
    std::string lines;
    for (const auto& [type, level] : missingDependencies) {
        // This level is a marker and not a number to show. Skipping it before the line break is
        // added avoids an empty line.
        if (level == BuildingDependency::WAITS_FOR_EARLIER_ORDER) continue;
        // A building that the game doesn't know is shown by its id.
        const auto needed = DataBuildings::getById(type);
        // The break goes before each line but the first, so two requirements have one break
        // between them and none at the end. With no requirements the text is empty.
        if (!lines.empty()) lines += "\n";
        lines += _gettext("Requires %1s at level %2s.", needed ? needed->name : type, level);
    }
    return lines;
}

Ref<BuildingBuildData> BuildingBuildData::parse(Json raw) {
    auto data = make<BuildingBuildData>();
    data->townId = raw["id"].integer();
    data->isBuildingOrderQueueFull = raw["is_building_order_queue_full"].flag();
    // The id serves both as the key and as the building's own type, because it isn't read from the
    // inner object.
    for (const auto& [id, building] : raw["building_data"].members())
        data->buildingData.emplace(id, BuildingData::parse(id, building));
    return data;
}

}  // namespace korvadia
