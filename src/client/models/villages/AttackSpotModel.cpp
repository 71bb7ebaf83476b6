#include "models/villages/AttackSpotModel.h"

namespace korvadia {

void AttackSpotModel::initialize(Json initialData) {
    reset();
    if (const Json camp = initialData["attack_spot"]) update(camp);
}

void AttackSpotModel::set(Ref<AttackSpotData> camp) {
    _camp = std::move(camp);
    _updateSignal.dispatch();
}

}  // namespace korvadia
