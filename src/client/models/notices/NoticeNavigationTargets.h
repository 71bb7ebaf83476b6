#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// What a notice of the world wonders or of olympus says.
struct MassNotificationNavigationTarget : NavigationTarget {
    std::string subject;
    std::string message;  // may hold links to alliances
    std::string title;
    std::string subType;
};

struct DominationInfoNavigationTarget : NavigationTarget {
    std::string allianceName;
    int allianceId = 0;
    double finalDominationValue = 0;
};

}  // namespace korvadia
