/*
 * Sends the hide's two server calls, getData and storeIron, and passes their answers on through
 * one shared HideSignalMap, where the key tells them apart. The calls return nothing to whoever
 * makes them, so a screen has to listen on that map for the outcome. Failures of both go to one
 * handler, inherited from BaseModel.
 */
#include "hide/BuildingHideModel.h"

#include "hide/HideData.h"
#include "hide/HideSignalMap.h"
#include "server/APIService.h"
#include "server/ApiRequest.h"
#include "shell/ResetManager.h"

namespace korvadia {

BuildingHideModel::BuildingHideModel() = default;
BuildingHideModel::~BuildingHideModel() = default;
void BuildingHideModel::injected(ResetManager& resets) {
    // Logout drops the chosen report, so it can't show up in the next world.
    resets.registerForWorldLogoutReset(this, &BuildingHideModel::dispose);
}
void BuildingHideModel::dispose() { selectedEspionageVO = nullptr; }

void BuildingHideModel::updateHideData() {
    apiService->doApiCall(ApiRequest("ApiBuildingHide", "getData")
                              .onSuccess(this, &BuildingHideModel::onHideData)
                              .onFailure(this, &BuildingHideModel::onApiRequestFail));
}

void BuildingHideModel::storeIron(int amount) {
    apiService->doApiCall(ApiRequest("ApiBuildingHide", "storeIron")
                              .with("iron_to_store", amount)
                              .onSuccess(this, &BuildingHideModel::onIronStored)
                              .onFailure(this, &BuildingHideModel::onApiRequestFail));
}

void BuildingHideModel::onHideData(Json result) {
    _hideSignals->dispatch(HideSignalMap::ON_UPDATE_DATA, HideData::parse(result));
}

// The answer goes out unparsed, unlike that of getData.
void BuildingHideModel::onIronStored(Json result) {
    _hideSignals->dispatch(HideSignalMap::ON_RESPONSE_SUCCESS, result);
}

}  // namespace korvadia
