#pragma once

#include <array>
#include <map>
#include <span>
#include <string>
#include <string_view>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

struct BuildingStaticData;

// Every building that a town can show: its pictures, and its data in this world. The table is made when it is first
// used, from the data that were set by then.
struct DataBuildings {
    static constexpr std::string_view ACADEMY = "academy", BARRACKS = "barracks", DOCKS = "docks", FARM = "farm",
                                      HIDE = "hide", IRONER = "ironer", LIBRARY = "library", LIGHTHOUSE = "lighthouse",
                                      LUMBER = "lumber", MAIN = "main", MARKET = "market", ORACLE = "oracle",
                                      PLACE = "place", PLACE_BLESSING = "place_blessing",
                                      PHOENICIAN_SALESMAN = "trader", SHIP = "ship", STATUE = "statue",
                                      STONER = "stoner", STORAGE = "storage", TEMPLE = "temple", THEATER = "theater",
                                      THERMAL = "thermal", TOWER = "tower", TRADE_OFFICE = "trade_office",
                                      WALL = "wall";

    static constexpr std::string_view STANDARD_BUILDINGS = "town_buildings",
                                      SPECIAL_BUILDINGS_1 = "town_special_buildings_group_1",  // the left spot
        SPECIAL_BUILDINGS_2 = "town_special_buildings_group_2",                                // the right spot
        NO_GROUP = "no_group";  // figures that come and go, and are no buildings

    using Row = std::array<std::string_view, 4>;
    static constexpr Row BUILDING_LIST_SORTED_TECH_TREE[] = {
        {LUMBER, FARM, STONER, STORAGE}, {IRONER, BARRACKS, TEMPLE, MARKET}, {DOCKS, ACADEMY, WALL, HIDE}};
    static constexpr Row SPECIAL_BUILDING_GROUPS[] = {{THEATER, THERMAL, LIBRARY, LIGHTHOUSE},
                                                      {TOWER, STATUE, ORACLE, TRADE_OFFICE}};
    static constexpr const Row (&SPECIAL_BUILDING_TECH_TREE)[2] = SPECIAL_BUILDING_GROUPS;

    static void setWorld(Json initialData);  // reads "data_buildings"
    static inline bool isHeroWorld = false;

    static Ref<BuildingStaticData> getById(std::string_view buildingId);  // null if there is no such building
    static const std::map<std::string, Ref<BuildingStaticData>, std::less<>>& getAll();
    static void reset();  // the table is made anew at its next use

    // The special buildings of which only one can stand on the site of this one; empty for others.
    static std::span<const std::string_view> getSiteGroup(std::string_view id);
    static bool isSpecialBuilding(std::string_view id) {
        return isLeftSpecialBuilding(id) || isRightSpecialBuilding(id);
    }
    static bool isLeftSpecialBuilding(std::string_view id) { return isIn(SPECIAL_BUILDING_GROUPS[0], id); }
    static bool isRightSpecialBuilding(std::string_view id) { return isIn(SPECIAL_BUILDING_GROUPS[1], id); }

private:
    static bool isIn(const Row& group, std::string_view id);
};

}  // namespace korvadia
