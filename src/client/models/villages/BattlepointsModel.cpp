/*
 * Stores the battle points by player and tells listeners about updates.
 */
#include "models/villages/BattlepointsModel.h"

namespace korvadia {

Ref<BattlepointData> BattlepointData::parse(Json raw) {
    auto points = make<BattlepointData>();
    points->playerId = raw["player_id"].integer();
    points->spendablePoints = raw["spendable_points"].integer();
    return points;
}

void BattlepointsModel::initialize(Json initialData) {
    // `keep` ignores a missing record, so old points would remain without this reset.
    reset();
    keep(initialData["player_killpoints"]);
}

void BattlepointsModel::update(Json record) {
    keep(record);
    _updateSignal.dispatch();
}

void BattlepointsModel::keep(Json record) {
    if (!record) return;
    const auto points = parseData(record);
    // A newer record replaces the player's earlier one.
    _data.insert_or_assign(std::to_string(points->playerId), points);
}

int BattlepointsModel::get_battlepointsForActivePlayer() const {
    // The first record stands for the active player; with no record, the result is 0.
    return _data.empty() ? 0 : (*records().begin()).spendablePoints;
}

}  // namespace korvadia
