#include "models/hide/BuildingHideModel.h"

#include "models/hide/HideData.h"
#include "models/hide/HideSignalMap.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

BuildingHideModel::BuildingHideModel() = default;
BuildingHideModel::~BuildingHideModel() = default;
void BuildingHideModel::dispose() { selectedEspionageVO = nullptr; }

void BuildingHideModel::reset() {
    ReadingModel::reset();
    dispose();
}

void BuildingHideModel::updateHideData() {
    askForTown(ApiRequest("ApiBuildingHide", "getData"), {this, &BuildingHideModel::onHideData});
}

void BuildingHideModel::storeIron(int amount) {
    apiService->doApiCall(ApiRequest("ApiBuildingHide", "storeIron")
                              .with("iron_to_store", amount)
                              .onlyOnce()
                              .onSuccess(this, &BuildingHideModel::onIronStored)
                              .onFailure(this, &BuildingHideModel::onApiRequestFail));
}

void BuildingHideModel::onHideData(Json result) {
    _hideSignals->dispatch(HideSignalMap::ON_UPDATE_DATA, HideData::parse(result));
}

void BuildingHideModel::onIronStored(Json result) {
    _hideSignals->dispatch(HideSignalMap::ON_RESPONSE_SUCCESS, result);
}

}  // namespace korvadia
