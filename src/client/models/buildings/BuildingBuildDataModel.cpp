/*
 * Decides when the build data of the active town are outdated and have to be asked for again.
 * updateIfOutdated compares them with the known building levels, and findCoveredShortfalls finds
 * prices that the data call too high but the stocks now cover. The commands at the end filter news
 * about buildings, towns, research and advisors, and pass what matters on to updateAfterNews.
 */
#include "models/buildings/BuildingBuildDataModel.h"

#include <algorithm>

#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/town/TownModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

// Compares in both directions, since either side may list a building that the other lacks. A
// building at level 5 here and level 4 in the data makes the result false, and so does one that
// the data don't contain.
bool areAllBuildingLevelsEqual(const BuildingLevels& buildings, const BuildingBuildData& buildData) {
    const auto isEqual = [&](const auto& building) {
        const std::string& type = building.first;
        // These two are left out of the comparison, so a difference in them never causes a
        // request.
        if (type == DataBuildings::PLACE || type == DataBuildings::PLACE_BLESSING) return true;
        const auto data = buildData.getBuildingDataFor(type);
        return data && data->level == buildings.of(type);
    };
    return std::ranges::all_of(buildings.levels, isEqual) && std::ranges::all_of(buildData.buildingData, isEqual);
}

// The data have no flag for this. The reduced price is too high if nothing else prevents the order.
bool isReducedPriceShort(const BuildingData& building, const BuildingBuildData& town, int freePopulation) {
    // With a full queue, for example, canUpgradeReduced may be false for that reason alone, so
    // nothing can be concluded about the price and the result is false.
    return !building.canUpgradeReduced && !town.isBuildingOrderQueueFull && !building.isGroupLocked &&
           building.missingDependencies.empty() && building.hasEnoughPopulation(freePopulation);
}

}  // namespace

ApiRequest askForBuildData() { return {"ApiBuildingBuildData", "forceUpdate"}; }

Ref<BuildingData> BuildingBuildDataModel::getBuildingBuildDataForTownForSpecificBuilding(
    int townId, std::string_view buildingId) const {
    const auto town = getBuildingBuildDataForTown(townId);
    // Null can mean that the town has no data yet or that its data lack this building; callers
    // can't tell which.
    return town ? town->getBuildingDataFor(buildingId) : nullptr;
}

void BuildingBuildDataModel::forceUpdate() {
    apiService->doApiCall(
        askForBuildData().inBackgroundUnlessAwaited().onFailure(this, &BuildingBuildDataModel::onApiRequestFail));
}

void BuildingBuildDataModel::updateIfOutdated() {
    // Without towns there is no active town to look up below.
    if (!_towns->get_hasTowns()) return;
    const auto data = getBuildingBuildDataForTown(_towns->get_activeTownId());
    const auto levels = _buildings->getBuildingsForTown(_towns->get_activeTownId());
    // Missing data or differing levels lead to a request. Unknown levels don't: there is nothing
    // to compare, so the data are kept and only the prices are looked at.
    if (!data || (levels && !areAllBuildingLevelsEqual(*levels, *data))) return forceUpdate();
    // asks anew even for prices that were asked about before, as the server may still lag behind
    _shortfalls.set_covered({});
    onStocksGrown();
}

void BuildingBuildDataModel::postConstruct() {
    _towns->resourceUpdateSignal.add(this, &BuildingBuildDataModel::onStocksGrown);
    _orders->ordersOfTownSignal.add(this, [this](int townId) {
        // News about other towns is ignored, and so is news that comes before the town has any
        // data, as there is nothing yet that could be outdated.
        if (townId == _towns->get_activeTownId() && getBuildingBuildDataForTown(townId)) updateAfterNews();
    });
}

void BuildingBuildDataModel::reset() {
    BaseUpdatableModel::reset();
    _afterNews.stop();
    // The remembered prices contain town ids and levels, and would otherwise outlive the data they
    // were found in.
    _shortfalls.set_covered({});
}

// The prices that are too high according to the active town's data, although the town's stocks now cover them.
std::set<BuildingBuildDataModel::Price> BuildingBuildDataModel::findCoveredShortfalls() const {
    const auto town = _towns->getTownById(_towns->get_activeTownId());
    // Without a town there are no data either, so the return below also protects the access to the
    // town's stocks.
    const auto data = town ? getBuildingBuildDataForTown(town->id) : nullptr;
    if (!data) return {};
    const ResourcesVo& stocks = *town->resources;
    std::set<Price> covered;
    for (const auto& [type, building] : data->buildingData) {
        // If the data already call the full price affordable, the reduced one isn't examined
        // either. At the maximum level there is no next level to pay for.
        if (building->hasEnoughResources || building->hasMaxLevel) continue;
        // The next level is part of the key. If the data say that level 6 is too expensive and the
        // stocks now cover it, the entry is for level 6 with false for the full price; level 7
        // later counts as a different price.
        if (stocks.covers(*building->resourceCost)) covered.emplace(town->id, type, building->nextLevel, false);
        // The reduced price needs the extra test because hasEnoughResources doesn't settle it.
        // Both prices of a building can be entered, told apart by the last value.
        if (isReducedPriceShort(*building, *data, stocks.population) && stocks.covers(*building->resourceCostReduced))
            covered.emplace(town->id, type, building->nextLevel, true);
    }
    return covered;
}

// While no towns are known, an update counts as relevant, and the active town's id isn't asked
// for.
bool UpdateBuildingBuildDataCommand::concernsActiveTown(const BaseUpdateData& update) const {
    return !_towns->get_hasTowns() || update.isUpdatedElement(_towns->get_activeTownId());
}

void UpdateBuildingBuildDataOnBuildingUpdateCommand::execute(int townId) {
    if (!_towns->get_hasTowns() || _towns->get_activeTownId() != townId) return;
    const auto buildings = _buildings->getBuildingsForTown(townId);
    const auto buildData = _buildData->getBuildingBuildDataForTown(townId);
    // Asks only if both sides are known and differ, so an update that brings the levels already in
    // the data costs no request.
    if (buildings && buildData && !areAllBuildingLevelsEqual(*buildings, *buildData)) _buildData->updateAfterNews();
}

void UpdateBuildingBuildDataOnTownUpdateCommand::execute(const TownUpdateData& update) {
    // Population and resources decide what the town can afford; other changes to a town don't
    // matter here.
    const bool isDataTouched = update.get_hasPopulationUpdated() || update.get_hasResourcesUpdated();
    if (isDataTouched && concernsActiveTown(update)) _buildData->updateAfterNews();
}

void UpdateBuildingBuildDataOnResearchUpdateCommand::execute(const ResearchUpdateData& update) {
    // Only these two researches matter here; news about others is dropped.
    const bool isDataTouched = update.get_hasArchitectureUpdated() || update.get_hasCraneUpdated();
    if (isDataTouched && concernsActiveTown(update)) _buildData->updateAfterNews();
}

void UpdateBuildingBuildDataOnPremiumUpdateCommand::execute(const std::string& advisorType) {
    // News about other advisors is ignored. There is no check of the town, as the news names none.
    if (advisorType == "curator") _buildData->updateAfterNews();
}

}  // namespace korvadia
