/*
 * Pairs a navigation path with a target that carries the id of the building to show.
 */
#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// Names the building for which a screen is opened.
struct SelectedBuildingNavigationTarget : NavigationTarget {
    static Ref<NavigationChain> chain(const NavigationPath& path, std::string_view buildingId) {
        const auto target = make<SelectedBuildingNavigationTarget>();
        target->selectedBuildingId = buildingId;
        return make<NavigationChain>(path, target);
    }
    // On "BuildingInfoScreen" the sound follows the building; elsewhere it follows the targetId.
    std::string get_soundKey() const override {
        return targetId == "BuildingInfoScreen" ? selectedBuildingId : targetId;
    }

    std::string selectedBuildingId;
};

}  // namespace korvadia
