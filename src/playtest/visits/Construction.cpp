/*
 * Lists visits to the screens for constructing buildings: the tech tree, a building's construction
 * and info, and the queue. Each is opened by a navigation path that carries the building, after
 * the right town has been made active. Most play in the world "grown", where the towns differ in
 * what they have built and ordered.
 */
#include "messages/ViewStates.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/town/TownModel.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

// Opens the screen in the town with this name. Without a name the active town stays the same.
auto opening(const NavigationPath& path, std::string building = {}, std::string town = {}) {
    // Copies the path and both names, as it runs after visitConstruction() has returned. The town
    // is switched before the dispatch, so that the screen opens for it. A name that no town bears
    // changes nothing and raises no error.
    return [=](PracticeGame& game) {
        auto& towns = game.get<TownModel>();
        for (const auto& own : towns.get_townList())
            if (own->name == town) towns.set_activeTown(own);
        game.get<NavigationSignal>().dispatch(SelectedBuildingNavigationTarget::chain(path, building));
    };
}

}  // namespace

void visitConstruction(Visits& visits) {
    const auto& tree = ViewStates::SENATE_TECH_TREE_SCREEN;
    const auto& build = ViewStates::BUILDING_CONSTRUCTION;
    const auto& queue = ViewStates::BUILDING_QUEUE_SCREEN;
    const auto& info = ViewStates::BUILDING_INFO;
    const auto inGrown = [&](std::string name, auto go) {
        visits.push_back({.name = std::move(name), .world = "grown", .go = go});
    };
    visits.push_back({.name = "BuildingConstructionScreen", .go = opening(build, "lumber")});
    visits.push_back({.name = "BuildingInfoScreen", .go = opening(info, "lumber")});
    // The tree and the queue belong to the whole town, so their building stays empty.
    inGrown("SenateTechTreeScreen.grown", opening(tree, "", "Olympia"));
    inGrown("SenateTechTreeScreen.busy", opening(tree, "", "Tegea"));
    inGrown("SenateTechTreeScreen.young", opening(tree, "", "Zakynthos"));
    inGrown("BuildingConstructionScreen.ordered", opening(build, "lumber", "Olympia"));
    inGrown("BuildingConstructionScreen.highest", opening(build, "main", "Olympia"));
    inGrown("BuildingConstructionScreen.group", opening(build, "library", "Olympia"));
    // Makes Tegea active, then opens the construction screen for "market".
    inGrown("BuildingConstructionScreen.full", opening(build, "market", "Tegea"));
    inGrown("BuildingConstructionScreen.crowded", opening(build, "barracks", "Samos"));
    inGrown("BuildingConstructionScreen.needs", opening(build, "theater", "Zakynthos"));
    inGrown("BuildingOrderQueueOverlayScreen.grown", opening(queue, "", "Olympia"));
    inGrown("BuildingOrderQueueOverlayScreen.seven", opening(queue, "", "Tegea"));
    inGrown("BuildingInfoScreen.grown", opening(info, "ironer", "Olympia"));
    inGrown("BuildingInfoScreen.plain", opening(info, "barracks", "Olympia"));
}

}  // namespace korvadia
