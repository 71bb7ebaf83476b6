/*
 * Fetches the farm's data for a town, calls the militia, and hands each result on through a signal
 * without keeping it. Both requests end in onFarmData, which parses the answer and dispatches it.
 * An order for the militia can also set off a new fetch.
 */
#include "models/farm/BuildingFarmModel.h"

#include "messages/SoundSignal.h"
#include "models/farm/FarmData.h"
#include "server/Session.h"

namespace korvadia {

Ref<FarmData> FarmData::parse(Json raw) {
    auto farm = make<FarmData>();
    farm->currentMaxPopulation = raw["current_max_population"].integer();
    farm->currentPopulation = raw["current_population"].integer();
    farm->fillMilitia = raw["fill_militia"].integer();
    farm->militiaBonusResearchName = raw["militia_bonus_research_name"].text();
    farm->militiaPerFarmLevelDefault = raw["militia_per_farm_level_default"].integer();
    farm->militiaPerFarmLevelWithResearch = raw["militia_per_farm_level_with_research"].integer();
    farm->militiaTime = raw["militia_time"].integer();
    farm->militiaToGo = raw["militia_to_go"].integer();
    // Seconds become milliseconds: 90 gives 90000. A missing value gives 0, and then the militia
    // doesn't count as active.
    farm->nextMilitiaAvailableInMs = raw["next_militia_available"].number(0) * 1000;
    farm->isMilitiaActive = farm->nextMilitiaAvailableInMs > 0;
    return farm;
}

void BuildingFarmModel::getFarmData() {
    askForTown(ApiRequest("ApiBuildingFarm", "getData"), {this, &BuildingFarmModel::onFarmData});
}

void BuildingFarmModel::requestMilitia() {
    give(ApiRequest("ApiBuildingFarm", "requestMilitiaAndReturnData")
             .onSuccess(this, &BuildingFarmModel::onMilitiaCalled, _session->activeTownId));
}

void BuildingFarmModel::onFarmData(Json result) { _farmData->dispatch(FarmData::parse(result)); }

void BuildingFarmModel::onMilitiaCalled(Json result, int townId) {
    _sound->dispatch({SoundNames::CALL_MILITIA, {}});
    // Data of another town must not reach listeners that now show the active one; the sound is
    // played regardless.
    if (townId != _session->activeTownId) return;
    if (result) onFarmData(result);
    if (!result || get_isAsking()) getFarmData();  // the answer that is still to come may be older than this order
}

}  // namespace korvadia
