#include "playtest/Visit.h"

namespace korvadia {

// The screens that look different in the world "classic". ./check visits only these there, the whole tour visits every
// row in both worlds.
void visitClassic(Visits& visits) {
    for (const std::string name : {"AgoraCultureScreen", "ArtifactsScreen", "BuildingOrderQueueOverlayScreen",
                                   "MainMenuScreen", "TownOverview", "UIMapView"})
        visits.push_back({.name = name + ".classic", .world = "classic"});
}

}  // namespace korvadia
