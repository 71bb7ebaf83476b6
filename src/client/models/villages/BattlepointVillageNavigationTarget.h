/*
 * Builds the navigation chain to the upgrade screen, with a target that carries the chosen
 * village's id.
 */
#pragma once

#include "messages/ViewStates.h"

namespace korvadia {

struct BattlepointVillageNavigationTarget : NavigationTarget {
    static Ref<NavigationChain> chain(int farmTownId) {
        const auto target = make<BattlepointVillageNavigationTarget>();
        target->selectedFarmTownId = farmTownId;
        return make<NavigationChain>(ViewStates::BATTLEPOINT_UPGRADE_SCREEN, target);
    }

    // Stays -1 until `chain` sets it.
    int selectedFarmTownId = -1;
};

}  // namespace korvadia
