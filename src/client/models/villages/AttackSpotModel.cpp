#include "models/villages/AttackSpotModel.h"

#include "models/units/UnitsHelper.h"

namespace korvadia {

void AttackSpotModel::initialize(Json initialData) {
    reset();
    if (const Json camp = initialData["attack_spot"]) update(camp);
}

void AttackSpotModel::reset() {
    TownTargetModel::reset();
    _camp = nullptr;
}

void AttackSpotModel::set(Ref<AttackSpotData> camp) {
    _camp = std::move(camp);
    _updateSignal.dispatch();
}

void AttackSpotModel::attack(const Units& units) {
    order(
        ApiRequest("ApiPlayerAttackSpot", "attack").withParameters(UnitsHelper::convertUnitVectorToParamsObject(units)),
        {this, [this] { attackLaunchedSignal.dispatch(); }});
}

void AttackSpotModel::getUnitTravelTimes() {
    askForTown(ApiRequest("ApiPlayerAttackSpot", "getUnitRuntimes"),
               {this, [this](Json secondsByUnit) {
                    UnitCounts runtimes;
                    for (const auto& [id, seconds] : secondsByUnit.members())
                        runtimes[std::string(id)] = seconds.integer();
                    unitRuntimesUpdatedSignal.dispatch(runtimes);
                }});
}

void AttackSpotModel::claimReward() { give(ApiRequest("ApiPlayerAttackSpot", "useReward")); }
void AttackSpotModel::stashReward() { give(ApiRequest("ApiPlayerAttackSpot", "stashReward")); }
void AttackSpotModel::trashReward() { give(ApiRequest("ApiPlayerAttackSpot", "trashReward")); }

}  // namespace korvadia
