/*
 * Keeps the set of earned awards in step with the server and tells listeners about later changes,
 * but not about the initial filling.
 */
#include "models/player/AwardsModel.h"

namespace korvadia {

void AwardsModel::initialize(Json initialData) {
    reset();
    for (const Json award : initialData["player_awards"].items())
        if (award.has("award_id")) _awards.insert(award["award_id"].text());
}

void AwardsModel::update(Json award) {
    if (!award.has("award_id")) return;
    _awards.insert(award["award_id"].text());
    _updateSignal.dispatch();
}

void AwardsModel::deleteModel(Json deletion) {
    // An unknown id sends no signal.
    if (_awards.erase(deletion["deleted_id"].text())) _updateSignal.dispatch();
}

}  // namespace korvadia
