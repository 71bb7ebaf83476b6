#include "models/monuments/SpecialBuildingsModel.h"

#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void SpecialBuildingsModel::getData(const std::string& buildingId) {
    apiService->doApiCall(ApiRequest("ApiTown", "getBuildingLevelByType")
                              .with("building_type", buildingId)
                              .onSuccess(this, &SpecialBuildingsModel::onData)
                              .onFailure(this, &SpecialBuildingsModel::onApiRequestFail));
}

void SpecialBuildingsModel::onData(Json result) { _specialBuildingData->dispatch(result); }

}  // namespace korvadia
