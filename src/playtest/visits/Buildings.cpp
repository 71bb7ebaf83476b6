#include "playtest/Visit.h"
#include "messages/ViewStates.h"
#include "models/farm/BuildingFarmModel.h"

namespace korvadia {

void visitBuildings(Visits& visits) {
    const auto inGrown = [&](const char* name, std::string then = {}) {
        visits.push_back({.name = name, .world = "grown", .then = std::move(then)});
    };
    const auto inTown = [](int place) { return "town " + std::to_string(place) + "\n rest"; };
    inGrown("StorageScreen.grown");
    inGrown("StorageScreen.full", inTown(2));
    inGrown("HideScreen.grown");
    inGrown("HideScreen.endless", inTown(1));
    inGrown("HideScreen.missing", inTown(4));
    inGrown("BuildingFarmScreen.crowded", inTown(3));
    inGrown("WallDefeatsScreen.grown");
    inGrown("WallLossesScreen.grown");
    inGrown("WallLossesScreen.missing", inTown(4));
    inGrown("ResourceBuildingScreen.mineScreen.grown");
    inGrown("SpecialBuildingScreen.TheaterBuildingScreen.grown");
    const auto enlist = [](PracticeGame& game) {
        game.get<BuildingFarmModel>().requestMilitia();
        game.get<NavigationSignal>().to(ViewStates::BUILDING_FARM);
    };
    visits.push_back({.name = "BuildingFarmScreen.serving", .world = "grown", .go = enlist});
    inGrown("SpecialBuildingsInfoScreen.building_special_left.grown");
}

}  // namespace korvadia
