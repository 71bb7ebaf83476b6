#pragma once

#include "core/Signal.h"
#include "models/buildings/Building.h"

namespace korvadia {

struct BuildingLevels;

using TownBuildings = std::map<std::string, Ref<Building>, std::less<>>;  // by their ids

// The buildings of the town's picture, and the one that the player has selected there.
class TownOverviewModel : public Listener {
public:
    static constexpr std::string_view NO_BUILDING_SELECTED = "TownOverviewModel.NoBuildingSelected";

    // Returns always the same objects, set to these levels. The blessing counts as a building: it is among them, and is
    // also added to `levels`.
    const TownBuildings& fetchUpdatedBuildings(const Ref<BuildingLevels>& levels);
    static Ref<Building> getPhoenicianTraderBuilding();
    static Ref<Building> getColonizeShipBuilding();

    const std::string& get_selectedBuildingId() const { return _selectedBuildingId; }
    void set_selectedBuildingId(std::string_view id);

    Signal<const std::string&> selectedBuildingIdUpdatedSignal;  // also raised when the same building is selected again

private:
    TownBuildings _buildings;
    std::string _selectedBuildingId{NO_BUILDING_SELECTED};
};

}  // namespace korvadia
