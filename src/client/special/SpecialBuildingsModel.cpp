/*
 * Asks the server for the level data of one building type and passes the answer on as it came, as
 * raw Json, through a signal. Failures take the separate path to onApiRequestFail.
 */
#include "special/SpecialBuildingsModel.h"

#include "server/APIService.h"
#include "server/ApiRequest.h"

namespace korvadia {

void SpecialBuildingsModel::getData(const std::string& buildingId) {
    apiService->doApiCall(ApiRequest("ApiTown", "getBuildingLevelByType")
                              .with("building_type", buildingId)
                              .onSuccess(this, &SpecialBuildingsModel::onData)
                              .onFailure(this, &SpecialBuildingsModel::onApiRequestFail));
}

void SpecialBuildingsModel::onData(Json result) { _specialBuildingData->dispatch(result); }

}  // namespace korvadia
