/*
 * Keeps the buildings of a town's picture and the selected one; the trader and the ship are made
 * afresh at level 1 on each call.
 */
#include "models/town/TownOverviewModel.h"

#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"

namespace korvadia {

const TownBuildings& TownOverviewModel::fetchUpdatedBuildings(const Ref<BuildingLevels>& levels) {
    // Must come before the loop, which reads the blessing's level from here as it does for the
    // others.
    if (levels) levels->levels[std::string(DataBuildings::PLACE_BLESSING)] = 1;
    for (const auto& [id, data] : DataBuildings::getAll()) {
        if (data->buildingGroup == DataBuildings::NO_GROUP) continue;
        auto& building = _buildings[id];
        if (!building) building = make<Building>(id, 0);
        // Without levels the buildings fall to 0, so that none keeps the level from an earlier
        // call.
        building->set_level(levels ? levels->of(id) : 0);
    }
    return _buildings;
}

Ref<Building> TownOverviewModel::getPhoenicianTraderBuilding() {
    return make<Building>(std::string(DataBuildings::PHOENICIAN_SALESMAN), 1);
}

Ref<Building> TownOverviewModel::getColonizeShipBuilding() {
    return make<Building>(std::string(DataBuildings::SHIP), 1);
}

void TownOverviewModel::set_selectedBuildingId(std::string_view id) {
    _selectedBuildingId = id;
    selectedBuildingIdUpdatedSignal.dispatch(_selectedBuildingId);
}

}  // namespace korvadia
