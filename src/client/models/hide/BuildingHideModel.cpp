/*
 * Asks the server for the hide's data, orders iron to be stored and passes both replies on through
 * HideSignalMap. The hide's data aren't kept here; only the selected report is, until `dispose` or
 * `reset` drops it.
 */
#include "models/hide/BuildingHideModel.h"

#include "models/hide/HideData.h"
#include "models/hide/HideSignalMap.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

// Defined here because the header only declares EspionageVO, while this file includes its full
// type for the Ref member.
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
    give(ApiRequest("ApiBuildingHide", "storeIron")
             .with("iron_to_store", amount)
             .onSuccess(this, &BuildingHideModel::onIronStored));
}

void BuildingHideModel::onHideData(Json result) {
    _hideSignals->dispatch(HideSignalMap::ON_UPDATE_DATA, HideData::parse(result));
}

// Passes the raw reply on, unlike `onHideData`, which parses it first.
void BuildingHideModel::onIronStored(Json result) {
    _hideSignals->dispatch(HideSignalMap::ON_RESPONSE_SUCCESS, result);
}

}  // namespace korvadia
