/*
 * Asks the server for a building's level by its type, and dispatches the answer to the listeners
 * as it came, without parsing it.
 */
#include "models/monuments/SpecialBuildingsModel.h"

namespace korvadia {

void SpecialBuildingsModel::getData(const std::string& buildingId) {
    askForTown(ApiRequest("ApiTown", "getBuildingLevelByType").with("building_type", buildingId),
               {this, &SpecialBuildingsModel::onData});
}

void SpecialBuildingsModel::onData(Json result) { _specialBuildingData->dispatch(result); }

}  // namespace korvadia
