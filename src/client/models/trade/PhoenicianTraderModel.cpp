#include "models/trade/PhoenicianTraderModel.h"

namespace korvadia {

void PhoenicianTraderModel::update(Json record) {
    if (!record.has("current_town_id")) return;
    _currentTownId = record["current_town_id"].integer();
    _updateSignal.dispatch();
}

}  // namespace korvadia
