#pragma once

#include "core/Event.h"

namespace korvadia {

class NavigationChain;

// Where the player wants to go, as raised by the town and its menu. Most events carry a building's id.
struct BuildingOverlayNavigationConstants {
    static constexpr EventId<std::string_view> SELECT_BUILDING{"BuildingOverlayNavigationConstants.select_building"};
    static constexpr EventId<std::string_view> BUILDING_INFO{"BuildingOverlayNavigationConstants.building_info"};
    static constexpr EventId<std::string_view> BUILDING_CONSTRUCTION{
        "BuildingOverlayNavigationConstants.building_construction"};
    static constexpr EventId<> SPECIAL_BUILDING_LEFT_INFO{
        "BuildingOverlayNavigationConstants.special_building_left_info"};
    static constexpr EventId<> SPECIAL_BUILDING_RIGHT_INFO{
        "BuildingOverlayNavigationConstants.special_building_right_info"};
};

struct TownOverviewEventMap {
    static constexpr EventId<Ref<NavigationChain>> NAVIGATION_TRIGGERED{"TownOverviewEventMap.NavigationTriggered"};
    static constexpr EventId<std::string_view> BUILDING_SELECTED{"TownOverviewEventMap.BuildingSelected"};
    static constexpr EventId<> ON_PHOENICIAN_TRADER_CLICKED{"TownOverviewEventMap.OnPhoenicianTraderClicked"};
    static constexpr EventId<> DISABLE_INTERACTION_FOR_TUTORIAL{"TownOverviewEventMap.DisableInteractionForTutorial"};
    // raised at every heartbeat after the end of an order or celebration, until the server reports that end
    static constexpr EventId<> ACTIVITY_FINISHED{"activityFinished"};
};

}  // namespace korvadia
