#include "models/buildings/BuildingBuildDataModel.h"

#include <algorithm>

#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/town/TownModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

bool areAllBuildingLevelsEqual(const BuildingLevels& buildings, const BuildingBuildData& buildData) {
    return std::all_of(buildings.levels.begin(), buildings.levels.end(), [&](auto& building) {
        const auto& [type, level] = building;
        if (type == DataBuildings::PLACE || type == DataBuildings::PLACE_BLESSING) return true;
        const auto data = buildData.getBuildingDataFor(type);
        return data && data->level == level;
    });
}

}  // namespace

Ref<BuildingData> BuildingBuildDataModel::getBuildingBuildDataForTownForSpecificBuilding(
    int townId, std::string_view buildingId) const {
    const auto town = getBuildingBuildDataForTown(townId);
    return town ? town->getBuildingDataFor(buildingId) : nullptr;
}

void BuildingBuildDataModel::forceUpdate() {
    apiService->doApiCall(ApiRequest("ApiBuildingBuildData", "forceUpdate")
                              .onSuccess(this, &BuildingBuildDataModel::onApiRequestSuccess)
                              .onFailure(this, &BuildingBuildDataModel::onApiRequestFail));
}

bool UpdateBuildingBuildDataCommand::concernsActiveTown(const BaseUpdateData& update) const {
    return !_towns->get_hasTowns() || update.isUpdatedElement(_towns->get_activeTownId());
}

void UpdateBuildingBuildDataOnBuildingUpdateCommand::execute(int townId) {
    if (!_towns->get_hasTowns() || _towns->get_activeTownId() != townId) return;
    const auto buildings = _buildings->getBuildingsForTown(townId);
    const auto buildData = _buildData->getBuildingBuildDataForTown(townId);
    if (buildings && buildData && !areAllBuildingLevelsEqual(*buildings, *buildData)) _buildData->forceUpdate();
}

void UpdateBuildingBuildDataOnTownUpdateCommand::execute(const TownUpdateData& update) {
    const bool isDataTouched = update.get_hasPopulationUpdated() || update.get_hasResourcesUpdated();
    if (isDataTouched && concernsActiveTown(update)) _buildData->forceUpdate();
}

void UpdateBuildingBuildDataOnResearchUpdateCommand::execute(const ResearchUpdateData& update) {
    const bool isDataTouched = update.get_hasArchitectureUpdated() || update.get_hasCraneUpdated();
    if (isDataTouched && concernsActiveTown(update)) _buildData->forceUpdate();
}

void UpdateBuildingBuildDataOnPremiumUpdateCommand::execute(const std::string& advisorType) {
    if (advisorType == "curator") _buildData->forceUpdate();
}

}  // namespace korvadia
