#pragma once

#include <optional>

#include "messages/NavigationObject.h"
#include "models/olympus/TempleVO.h"

namespace korvadia {

// Which temples the player wants to see. A kind without ids lets all of them pass.
struct TempleFilter {
    using Ids = std::vector<std::string>;
    bool passes(const TempleVO& temple) const;

    Ids gods, oceans, alliances;  // an alliance's id in figures; "0" stands for temples that nobody holds
};

// None: the filter has been cleared.
class OlympusSmallTempleListFilterChangeSignal : public Signal<const std::optional<TempleFilter>&> {};

// Leads to the choice of a filter, with the one in force.
struct FilterTemplesPopupNavigationTarget : NavigationTarget {
    TempleFilter filter;
};

}  // namespace korvadia
