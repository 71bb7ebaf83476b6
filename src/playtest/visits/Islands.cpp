/*
 * Queues visits to the tabs of the island screen, for the home island and for a rock. Each opens
 * by a navigation that names the tab and carries the island as its target. One visit to the rename
 * screen follows, which needs no navigation of its own here.
 */
#include <algorithm>

#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "playtest/Visit.h"
#include "practice/Archipelago.h"

namespace korvadia {

namespace {

constexpr int HOME = 1;

// Copies the island's number into the function and makes a new target on each run. The tab must be
// a literal or outlive the visits, as just its pointer is kept.
auto toIsland(int islandId, const char* tab) {
    return [=](PracticeGame& game) {
        const auto navigation = NavigationVO::getNavVo(ViewStates::ISLAND_INFO, tab);
        navigation->deeplinkData = make<TargetElementVO>(0, islandId);
        game.get<NavigationSignal>().dispatch(navigation);
    };
}

}  // namespace

void visitIslands(Visits& visits) {
    // The holder and the data screen go the same way and differ in name alone. Names of visits and
    // of tabs don't always agree: IslandInfoTownsScreen opens the tab IslandInfoCitiesScreen.
    visits.push_back({.name = "IslandInfoHolder", .go = toIsland(HOME, "IslandInfoScreen")});
    visits.push_back({.name = "IslandInfoDataScreen", .go = toIsland(HOME, "IslandInfoScreen")});
    visits.push_back({.name = "IslandInfoTownsScreen", .go = toIsland(HOME, "IslandInfoCitiesScreen")});
    visits.push_back({.name = "IslandInfoFarmtownsScreen", .go = toIsland(HOME, "IslandInfoFarmtownsScreen")});
    visits.push_back({.name = "IslandInfoFarmtownsScreen.classic",
                      .world = "classic",
                      .go = toIsland(HOME, "IslandInfoFarmtownsScreen")});

    // The world's first wonder stands on the first rock.
    const practice::Archipelago sea(1);
    // Looks for the rock in the order of the islands instead of writing its number down, so these
    // visits follow the archipelago if its layout changes.
    const int rock = int(std::ranges::find_if(sea.islands(), &practice::Island::isRock)->id);
    const auto onRock = [&](const char* name, const char* tab) {
        visits.push_back({.name = name, .world = "classic", .go = toIsland(rock, tab)});
    };
    onRock("IslandInfoDataScreen.wonder", "IslandInfoScreen");
    onRock("IslandInfoTownsScreen.empty", "IslandInfoCitiesScreen");
    onRock("IslandInfoFarmtownsScreen.empty", "IslandInfoFarmtownsScreen");

    visits.push_back({.name = "RenameTownScreen.refused", .world = "empire", .then = "tap #rename\n rest"});
}

}  // namespace korvadia
