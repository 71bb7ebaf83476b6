#include "messages/ViewStates.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/town/TownModel.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

// In the town with this name; none: in the first.
auto opening(const NavigationPath& path, std::string building = {}, std::string town = {}) {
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
    inGrown("SenateTechTreeScreen.grown", opening(tree, "", "Athen"));
    inGrown("SenateTechTreeScreen.busy", opening(tree, "", "Theben"));
    inGrown("SenateTechTreeScreen.young", opening(tree, "", "Ithaka"));
    inGrown("BuildingConstructionScreen.ordered", opening(build, "lumber", "Athen"));
    inGrown("BuildingConstructionScreen.highest", opening(build, "main", "Athen"));
    inGrown("BuildingConstructionScreen.group", opening(build, "library", "Athen"));
    inGrown("BuildingConstructionScreen.full", opening(build, "market", "Theben"));
    inGrown("BuildingConstructionScreen.crowded", opening(build, "barracks", "Rhodos"));
    inGrown("BuildingConstructionScreen.needs", opening(build, "theater", "Ithaka"));
    inGrown("BuildingOrderQueueOverlayScreen.grown", opening(queue, "", "Athen"));
    inGrown("BuildingOrderQueueOverlayScreen.seven", opening(queue, "", "Theben"));
    inGrown("BuildingInfoScreen.grown", opening(info, "ironer", "Athen"));
    inGrown("BuildingInfoScreen.plain", opening(info, "barracks", "Athen"));
}

}  // namespace korvadia
