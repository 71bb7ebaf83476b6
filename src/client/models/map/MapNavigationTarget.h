#pragma once

#include <optional>

#include "foundation/Coordinates.h"
#include "messages/ViewStates.h"

namespace korvadia {

struct MapNavigationTarget : NavigationTarget {
    static Ref<NavigationChain> chain(const Coordinates& middle) {
        const auto target = make<MapNavigationTarget>();
        target->targetCoordinates = middle;
        return make<NavigationChain>(ViewStates::MAP, target);
    }

    // in pixels of the whole map; without a value the map stays where it is
    std::optional<Coordinates> targetCoordinates;
};

}  // namespace korvadia
