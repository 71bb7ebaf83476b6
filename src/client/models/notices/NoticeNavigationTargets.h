#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// The texts of a notice about world wonders or Olympus.
struct MassNotificationNavigationTarget : NavigationTarget {
    std::string subject;
    std::string message;  // may contain links to alliances
    std::string title;
    std::string subType;
};

struct DominationInfoNavigationTarget : NavigationTarget {
    std::string allianceName;
    int allianceId = 0;
    double finalDominationValue = 0;
};

}  // namespace korvadia
