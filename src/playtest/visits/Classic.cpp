#include "playtest/Visit.h"

namespace korvadia {

// What the other kind of world changes. ./check sees only these there; the whole tour sees every row in both.
void visitClassic(Visits& visits) {
    for (const std::string name : {"AgoraCultureScreen", "ArtifactsScreen", "BuildingOrderQueueOverlayScreen",
                                   "MainMenuScreen", "TownOverview", "UIMapView"})
        visits.push_back({.name = name + ".classic", .world = "classic"});
}

}  // namespace korvadia
