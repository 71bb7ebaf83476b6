/*
 * Lists visits to building screens in the world "grown", mostly the same screens in towns of
 * different states. The town is chosen by a script after opening; one visit changes the server's
 * data first.
 */
#include "messages/ViewStates.h"
#include "models/town/TownModel.h"
#include "playtest/Visit.h"
#include "practice/World.h"

namespace korvadia {

void visitBuildings(Visits& visits) {
    // Each visit names its town, as the visit before may have left another town active.
    const auto inGrown = [&](const char* name, int town = 0) {
        // For town 2 the script is "town 2", then "rest".
        visits.push_back({.name = name, .world = "grown", .then = "town " + std::to_string(town) + "\n rest"});
    };
    inGrown("StorageScreen.grown");
    inGrown("StorageScreen.full", 2);
    inGrown("HideScreen.grown");
    inGrown("HideScreen.endless", 1);
    inGrown("HideScreen.missing", 4);
    inGrown("BuildingFarmScreen.crowded", 3);
    inGrown("WallDefeatsScreen.grown");
    inGrown("WallLossesScreen.grown");
    inGrown("WallLossesScreen.missing", 4);
    inGrown("ResourceBuildingScreen.mineScreen.grown");
    inGrown("SpecialBuildingScreen.TheaterBuildingScreen.grown");
    // The militia must be on the server before the screen is opened, or it would open without one.
    // It is entered under the active town's id and lasts 4000 from the server's present time.
    const auto enlist = [](PracticeGame& game) {
        const int town = game.get<TownModel>().get_activeTownId();
        game.servers.visit(game.settings.language + "1", [&](practice::World& world) {
            world.table("militias")[town] = {{"id", town}, {"until", world.now() + 4000}};
        });
        game.get<NavigationSignal>().to(ViewStates::BUILDING_FARM);
    };
    visits.push_back({.name = "BuildingFarmScreen.serving", .world = "grown", .go = enlist});
    inGrown("SpecialBuildingsInfoScreen.building_special_left.grown");
}

}  // namespace korvadia
