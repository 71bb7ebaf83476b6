/*
 * Takes the gold prices from the initial data and asks the server for the overviews that the
 * curator and the captain unlock. A request returns nothing to its caller: the answer is parsed,
 * completed where needed and sent out through a signal, so listeners must be in place before they
 * ask. The overviews aren't kept here, while the prices stay until the next initialize or reset.
 * The active advisors belong to PremiumFeaturesModel and are looked up on demand.
 */
#include "models/premium/PremiumModel.h"

#include "models/academy/ResearchesModel.h"
#include "models/commands/IngameCommandData.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeatureSignalMap.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/villages/FarmAssistantData.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

// reset calls this with empty data, so each price has to be assigned here without a condition. A
// price that was skipped when missing would survive the reset.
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

// The advisor is checked on each call, so the limit drops as soon as the curator's time is over.
// Orders from before may then exceed it, hence >= and not ==: with 5 orders, 5 >= 7 leaves room
// with him, while 5 >= 2 is full without him.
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

// The caller's callback runs first, then the error also goes through onApiRequestFail.
void PremiumModel::onCommandOverviewFailed(AError& error, Callable<> onFailure) {
    onFailure();
    onApiRequestFail(error);
}

void PremiumModel::onCommandOverviewLoaded(Json result) {
    _signals->dispatch(PremiumFeatureSignalMap::COMMAND_OVERVIEW_DATA_LOADED,
                       IngameCommandData::parseList(result["commands"], _heartbeat->get_currentServertime()));
}

// The captain

void PremiumModel::getFarmAssistantdata() {
    ask(ApiRequest("ApiFarmTownOverviews", "getDataForIslands"),
        {this, [this](Json result) {
             FarmAssistantIslands islands;
             for (const auto& [key, island] : result["islands"].members())
                 islands.push_back(FarmAssistantIslandData::parse(island));
             _signals->dispatch(PremiumFeatureSignalMap::FARM_ASSISTANT_DATA_LOADED, islands);
         }});
}

void PremiumModel::getFarmTownsForCity(int cityId) {
    ask(ApiRequest("ApiFarmTownOverviews", "getFarmTownsForTown").with("city_id", cityId),
        {this, [this, cityId](Json result) {
             const auto villages = FarmAssistantFarmTownsDataVo::parse(result, _heartbeat->get_currentServertime());
             // The research state comes from the client's own model and the id from the request.
             // Both must be set before the dispatch, as listeners get this object. cityId is
             // captured by value, since the method has long returned when the answer comes.
             villages->hasDiplomacyResearched = _researches->isResearchedInTown("diplomacy", cityId);
             villages->townId = cityId;
             _signals->dispatch(PremiumFeatureSignalMap::FARM_ASSISTANT_DETAIL_DATA_LOADED, villages);
         }});
}

void PremiumModel::getFarmTownsFromMultipleTowns(const std::vector<int>& townIds) {
    ask(ApiRequest("ApiFarmTownOverviews", "getFarmTownsFromMultipleTowns").with("town_ids", townIds),
        {this, [this](Json result) {
             std::vector<Ref<FarmAssistantFarmtownResourcesVO>> towns;
             // The answer is an object whose keys are the towns' ids, so a key "123" becomes the
             // town_id 123. The list and the local variable share one object, which is why it can
             // be filled after it was added.
             for (const auto& [id, loads] : result.members()) {
                 const auto town = towns.emplace_back(make<FarmAssistantFarmtownResourcesVO>());
                 town->town_id = toInt(id);
                 town->loads_data = JsonValue(loads["loads_data"]);
             }
             _farmtownResources->dispatch(towns);
         }});
}

}  // namespace korvadia
