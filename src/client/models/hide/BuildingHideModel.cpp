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
    BuildingReader::reset();
    dispose();
    _isStoring = false;
}

void BuildingHideModel::updateHideData() {
    ask(ApiRequest("ApiBuildingHide", "getData"), {this, &BuildingHideModel::onHideData});
}

void BuildingHideModel::storeIron(int amount) {
    if (std::exchange(_isStoring, true)) return;
    apiService->doApiCall(ApiRequest("ApiBuildingHide", "storeIron")
                              .with("iron_to_store", amount)
                              .onlyOnce()
                              .onSuccess(this, &BuildingHideModel::onIronStored)
                              .onFailure(this, &BuildingHideModel::onStoringFailed));
}

void BuildingHideModel::onStoringFailed(AError& error) {
    _isStoring = false;
    onApiRequestFail(error);
}

void BuildingHideModel::onHideData(Json result) {
    _hideSignals->dispatch(HideSignalMap::ON_UPDATE_DATA, HideData::parse(result));
}

void BuildingHideModel::onIronStored(Json result) {
    _isStoring = false;
    _hideSignals->dispatch(HideSignalMap::ON_RESPONSE_SUCCESS, result);
}

}  // namespace korvadia
