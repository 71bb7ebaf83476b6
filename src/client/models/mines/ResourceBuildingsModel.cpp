/*
 * Asks the server what a resource building produces and dispatches the parsed answer through
 * ResourceBuildingSignal. The building's id is first translated to the API's class name, and the
 * answer becomes one row for each level.
 */
#include "models/mines/ResourceBuildingsModel.h"

#include <algorithm>

#include "core/Number.h"

namespace korvadia {

namespace {

constexpr std::pair<std::string_view, std::string_view> API_LOOKUP_TABLE[] = {
    {"ironer", "ApiBuildingIroner"}, {"lumber", "ApiBuildingLumber"}, {"stoner", "ApiBuildingStoner"}};

}  // namespace

Ref<ResourceBuildingVO> ResourceBuildingVO::parse(Json result) {
    auto building = make<ResourceBuildingVO>();
    building->currentLevel = result["current_level"].integer();
    for (const auto& [level, production] : result["production"].members()) {
        auto row = make<ResourceBuildingSingleLevelVo>();
        row->level = toInt(level);
        row->production = production.text();
        // The premium amounts come in an object of their own, under the same level keys.
        row->premiumProduction = result["production_premium"][level].text();
        row->isSelected = row->level == building->currentLevel;
        building->productions.push_back(row);
    }
    // Compares the levels as numbers, so 2 comes before 10; as texts, "10" would come first.
    std::sort(building->productions.begin(), building->productions.end(),
              [](auto& a, auto& b) { return a->level < b->level; });
    return building;
}

void ResourceBuildingsModel::getResourceBuildingData(std::string_view buildingType) {
    for (const auto& [building, apiClassName] : API_LOOKUP_TABLE)
        if (building == buildingType) getData(apiClassName);
}

void ResourceBuildingsModel::getData(std::string_view apiClassName) {
    askForTown(ApiRequest(apiClassName, "getDataWithMaxLevel"), {this, &ResourceBuildingsModel::onData});
}

void ResourceBuildingsModel::onData(Json result) { _resourceBuilding->dispatch(ResourceBuildingVO::parse(result)); }

}  // namespace korvadia
