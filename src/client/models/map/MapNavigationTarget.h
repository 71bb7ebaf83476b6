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

    std::optional<Coordinates> targetCoordinates;  // pixels of the whole map; none: it stays where it is
};

}  // namespace korvadia
