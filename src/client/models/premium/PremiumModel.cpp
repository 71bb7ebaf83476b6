#include "models/premium/PremiumModel.h"

#include "models/commands/IngameCommandData.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeatureSignalMap.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void PremiumModel::initialize(Json initialData) {
    const Json costs = initialData["data_premium_features"]["reduction_costs"];
    finishBuildingOrderCost = costs["finish_building_order"].integer();
    finishResearchOrderCost = costs["finish_research_order"].integer();
    celebrateGamesCost = costs["celebrate_games"].integer();
    immediateCallPhoenicianSalesmanCost = costs["immediate_call_phoenician_salesman"].integer();
    buyVacationDaysCost = costs["buy_vacation_days"].integer();
    unitOrderBuildTimeReductionCost = costs["unit_order_build_time_reduction"].integer();
    extendPowerCost = costs["extend_power"].integer();
    islandQuestExchangeCost = costs["exchange_island_quest"].integer();
    buildCostReductionCost = costs["build_cost_reduction"].integer();
    rotateHeroesCost = costs["heroes_rotate_offer_costs"].integer();
    halveHeroCureTimeCost = costs["heroes_halve_cure_time_costs"].integer();
    unlockHeroSlotCost = costs["heroes_open_slot_costs"].integer();
}

bool PremiumModel::isBuildingOrderQueueFull(int itemsInQueue) const {
    const bool hasCurator = _advisors->isAdvisorCurrentlyActive(DataAdvisor::TYPE_CURATOR);
    return itemsInQueue >= (hasCurator ? BUILDING_ORDER_LIMIT_WITH_CURATOR : BUILDING_ORDER_LIMIT);
}

void PremiumModel::getCommandOverview(Callable<> onFailure) {
    ask(ApiRequest("ApiOverviews", "getCommandOverview")
            .withVersion(2)
            .onFailure(this, &PremiumModel::onCommandOverviewFailed, onFailure),
        {this, &PremiumModel::onCommandOverviewLoaded});
}

void PremiumModel::onCommandOverviewFailed(AError& error, Callable<> onFailure) {
    onFailure();
    onApiRequestFail(error);
}

void PremiumModel::onCommandOverviewLoaded(Json result) {
    _signals->dispatch(PremiumFeatureSignalMap::COMMAND_OVERVIEW_DATA_LOADED,
                       IngameCommandData::parseList(result["commands"], _heartbeat->get_currentServertime()));
    onApiRequestSuccess(result);
}

}  // namespace korvadia
