/*
 * Asks the server what the active town can recruit, turns the answer into unit records and sends
 * the orders to recruit or cancel. Land units and ships share this code; what differs hangs on the
 * constant `Kind` that each model is made with. An update goes from the request through
 * `onUnitsDataLoadSuccess` to `parseUnits`, and its signal then hands out the new `_units`.
 */
#include "models/units/RecruitmentModels.h"

#include "messages/SoundNames.h"
#include "messages/SoundSignal.h"
#include "models/buildings/DataBuildings.h"
#include "models/town/TownModel.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitOrderModel.h"
#include "server/Session.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

// The models keep a reference to their kind, not a copy, so these two must outlive them.
constexpr BuildingRecruitmentModel::Kind SOLDIERS{DataUnits::TYPE_GROUND, DataUnits::get_groundUnitsMap,
                                                  UnitsApiSignalMap::GET_DATA_COMPLETE_GROUND,
                                                  SoundNames::CANCEL_RECRUITING_GROUND};
constexpr BuildingRecruitmentModel::Kind SHIPS{DataUnits::TYPE_NAVAL, DataUnits::get_navalUnitsMap,
                                               UnitsApiSignalMap::GET_DATA_COMPLETE_NAVAL,
                                               SoundNames::CANCEL_RECRUITING_NAVAL};

// The missing dependencies are appended, not replaced, so the record must be a new one, as
// `DataUnits::getUnitByID` returns it.
void readRecruitEntry(AUnitVo& unit, Json entry) {
    unit.count = entry["count"].integer();
    unit.total = entry["total"].integer();
    unit.buildTime = entry["build_time"].integer();
    unit.limitter = JsonValue(entry["limitter"]);
    // A negative limit counts as none: -3 becomes 0, while 4 stays 4.
    unit.maxBuildableAmount = std::max(0, entry["max_build"].integer());
    unit.resources = ResourcesVo::parse(entry["resources"]);
    for (const auto& [id, level] : entry["missing_building_dependencies"].members()) {
        const auto building = DataBuildings::getById(id);
        // A building that isn't found is shown by its id, so the label is never without a name.
        unit.missingBuildingDependencyLabels.push_back((building ? building->name : id) + ": " + level.text());
    }
    for (const Json research : entry["missing_research_dependencies"].items())
        unit.missing_research_dependencies.push_back(research.text());
}

}  // namespace

UnitsGroundModel::UnitsGroundModel() : BuildingRecruitmentModel(SOLDIERS) {}
UnitsNavalModel::UnitsNavalModel() : BuildingRecruitmentModel(SHIPS) {}

void BuildingRecruitmentModel::update() {
    ApiRequest request("ApiUnitOrders", "getData");
    request.with("unit_type", std::string(kind.unitType));
    if (kind.unitType == DataUnits::TYPE_NAVAL) request.with("building_docks", true);
    askForTown(request, {this, &BuildingRecruitmentModel::onUnitsDataLoadSuccess});
}

void BuildingRecruitmentModel::onUnitsDataLoadSuccess(Json result) {
    parseUnits(result["units"]);
    unitsAPISignal->dispatch(kind.dataComplete, _units);
}

// Sorts the units in the world's order, not that of the answer.
void BuildingRecruitmentModel::parseUnits(Json entries) {
    // Units that the world doesn't have are skipped, and of two entries with the same id the later
    // one wins.
    std::map<std::string, Ref<AUnitVo>> offered;
    for (const Json entry : entries.items())
        if (const auto unit = DataUnits::getUnitByID(entry["id"].text())) {
            readRecruitEntry(*unit, entry);
            offered[unit->id] = unit;
        }
    _units.clear();
    for (const std::string& id : kind.getUnitsMap())
        if (offered.contains(id)) _units.push_back(offered[id]);
}

void BuildingRecruitmentModel::buildUnits(int amount, const AUnitVo& unit, bool hideToasts) {
    // Holds copies of the unit's id and the town, so a later switch of towns doesn't change which
    // orders match.
    const auto isSuch = [=, id = unit.id, townId = _session->activeTownId](const UnitOrderQueueItem& order) {
        return order.townId == townId && order.itemType == id && order.unitsOrdered == amount;
    };
    ApiRequest request("ApiUnitOrders", "build");
    request.shouldHideSuccessToast = hideToasts;
    give(request.with("unit_type", std::string(kind.unitType))
             .with("unit_id", unit.id)
             .with("amount", amount)
             .provenBy(_orders->howMany(isSuch))
             .onSuccess(this, &BuildingRecruitmentModel::onBuildUnitsComplete));
}

void BuildingRecruitmentModel::onBuildUnitsComplete(Json result) {
    if (result) unitsAPISignal->dispatch(UnitsApiSignalMap::BUILD_CALL_COMPLETE, result);
}

void BuildingRecruitmentModel::cancelOrder(const UnitOrderQueueItem& last) {
    const auto refund = refundOf(last);
    // Favor is left out of the refund: one with 50 favor is handed on with 0, its other resources
    // unchanged.
    refund->favor = 0;
    askToCancel(last, last.unitType, refund);
}

void BuildingRecruitmentModel::onCancelComplete(Json result) {
    // Only an answer with content is heard, but the base class handles the answer either way.
    if (result) _sound->dispatch({kind.cancelSound});
    AUnitsModel::onCancelComplete(result);
}

}  // namespace korvadia
