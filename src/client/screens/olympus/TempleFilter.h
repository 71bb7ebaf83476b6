#pragma once

#include <optional>

#include "messages/NavigationObject.h"
#include "models/olympus/TempleVO.h"

namespace korvadia {

// Decides which temples the player sees. An empty list lets every temple pass.
struct TempleFilter {
    using Ids = std::vector<std::string>;
    bool passes(const TempleVO& temple) const;

    Ids gods, oceans, alliances;  // an alliance's id in figures; "0" stands for temples that nobody holds
};

// Empty: the filter has been cleared.
class OlympusSmallTempleListFilterChangeSignal : public Signal<const std::optional<TempleFilter>&> {};

// Opens the page of filters with the present filter.
struct FilterTemplesPopupNavigationTarget : NavigationTarget {
    TempleFilter filter;
};

}  // namespace korvadia
