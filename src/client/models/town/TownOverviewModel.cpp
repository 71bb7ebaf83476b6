#include "models/town/TownOverviewModel.h"

#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"

namespace korvadia {

// While a town's levels aren't known, all buildings get level 0, so that those of another town don't show.
const TownBuildings& TownOverviewModel::fetchUpdatedBuildings(const Ref<BuildingLevels>& levels) {
    if (!levels) {
        for (const auto& [id, building] : _buildings) building->set_level(0);
        return _buildings;
    }
    levels->levels[std::string(DataBuildings::PLACE_BLESSING)] = 1;
    for (const auto& [id, level] : levels->levels) {
        auto& building = _buildings[id];
        if (building)
            building->set_level(level);
        else
            building = make<Building>(id, level);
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
