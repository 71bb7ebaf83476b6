/*
 * Tells the ids of building screens from all other ids by comparing them with a fixed list.
 */
#include "messages/ViewStates.h"

#include <algorithm>

namespace korvadia {

bool ViewstateInformationHelper::isBuildingViewstate(std::string_view viewstateId) {
    using V = ViewStates;
    // The list is needed because the texts share no common mark: the harbour's id has no
    // "building_" in it. A new building id must be added here too, or it will count as no
    // building.
    static constexpr V::Id buildings[]{
        V::BUILDING_HARBOUR, V::BUILDING_MAIN,   V::BUILDING_MARKET,   V::BUILDING_WALL,       V::BUILDING_FARM,
        V::BUILDING_AGORA,   V::BUILDING_TEMPLE, V::BUILDING_BARRACKS, V::BUILDING_HIDE,       V::BUILDING_ACADEMY,
        V::BUILDING_LUMBER,  V::BUILDING_MINE,   V::BUILDING_QUARRY,   V::BUILDING_STORAGE,    V::BUILDING_TOWER,
        V::BUILDING_THERMAL, V::BUILDING_STATUE, V::BUILDING_LIBRARY,  V::BUILDING_LIGHTHOUSE, V::BUILDING_TRADE_OFFICE,
        V::BUILDING_ORACLE,  V::BUILDING_THEATER};
    // Ids are compared by their whole text, so an empty or unknown id gives false.
    return std::ranges::count(buildings, viewstateId) > 0;
}

}  // namespace korvadia
