#pragma once

#include "server/sync/ReadingModel.h"

namespace korvadia {

class FarmAssistantFarmtownResourcesUpdateSignal;
class HeartbeatModel;
class PremiumFeatureSignalMap;
class PremiumFeaturesModel;
class ResearchesModel;

// The fixed prices for spending gold, and what the advisors unlock.
class PremiumModel : public ReadingModel {
public:
    static constexpr int BUILDING_ORDER_LIMIT = 2;
    static constexpr int BUILDING_ORDER_LIMIT_WITH_CURATOR = 7;
    static constexpr int FREE_TRIAL_DURATION = 3;  // days

    void initialize(Json initialData);
    void reset() { ReadingModel::reset(), initialize({}); }

    bool isBuildingOrderQueueFull(int itemsInQueue) const;
    void getCommandOverview(Callable<> onFailure = {});  // of all towns; only with the curator

    // The captain's overview of the villages.
    void getFarmAssistantdata();
    void getFarmTownsForCity(int cityId);
    void getFarmTownsFromMultipleTowns(const std::vector<int>& townIds);

    int finishBuildingOrderCost = 0;  // despite the name, this halves the time that is left
    int finishResearchOrderCost = 0;
    int celebrateGamesCost = 0;
    int immediateCallPhoenicianSalesmanCost = 0;
    int buyVacationDaysCost = 0;
    int unitOrderBuildTimeReductionCost = 0;
    int extendPowerCost = 0;
    int islandQuestExchangeCost = 0;
    int buildCostReductionCost = 0;
    int rotateHeroesCost = 0;
    int halveHeroCureTimeCost = 0;
    int unlockHeroSlotCost = 0;

private:
    void onCommandOverviewLoaded(Json result);
    void onCommandOverviewFailed(AError& error, Callable<> onFailure);

    Inject<FarmAssistantFarmtownResourcesUpdateSignal> _farmtownResources;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PremiumFeatureSignalMap> _signals;
    Inject<PremiumFeaturesModel> _advisors;
    Inject<ResearchesModel> _researches;
};

}  // namespace korvadia
