/*
 * Keeps the player's camp and sends his orders about it. New and deleted camps pass through `set`,
 * which stores the camp before it tells the listeners. The orders leave `_camp` as it is; it
 * changes when a new record arrives.
 */
#include "models/villages/AttackSpotModel.h"

#include "models/units/UnitsHelper.h"
#include "models/units/UnitsModel.h"

namespace korvadia {

// The reset comes first, so that no old camp remains if the data has none.
void AttackSpotModel::initialize(Json initialData) {
    reset();
    if (const Json camp = initialData["attack_spot"]) update(camp);
}

void AttackSpotModel::reset() {
    TownTargetModel::reset();
    // Unlike `set`, this doesn't dispatch the update signal.
    _camp = nullptr;
}

void AttackSpotModel::set(Ref<AttackSpotData> camp) {
    _camp = std::move(camp);
    _updateSignal.dispatch();
}

void AttackSpotModel::attack(const Units& units) {
    order(ApiRequest("ApiPlayerAttackSpot", "attack")
              .withParameters(UnitsHelper::convertUnitVectorToParamsObject(units))
              .provenBy(_units->howOftenSent(UnitsHelper::getCounts(units))),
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

void AttackSpotModel::claimReward() { takeReward("useReward"); }
void AttackSpotModel::stashReward() { takeReward("stashReward"); }
void AttackSpotModel::trashReward() { takeReward("trashReward"); }

void AttackSpotModel::takeReward(std::string_view method) {
    // The three orders share one proof: the reward is gone, or the camp itself is.
    give(ApiRequest("ApiPlayerAttackSpot", method).provenBy([this] { return !_camp || !_camp->isRewardAvailable; }));
}

}  // namespace korvadia
