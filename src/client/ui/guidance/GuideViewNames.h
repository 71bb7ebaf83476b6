/*
 * Gives the keys on which the code that registers a view and the code that looks for it can agree.
 * A key travels with the view in the event that registerForGuidance bubbles up, and
 * TutorialUiRegistry stores the view under it until the view leaves the stage. getComponentByName
 * then needs the same key and gives null where no view stands under it. A mistyped literal would
 * thus just find nothing, while a mistyped constant does not compile.
 */
#pragma once

#include <string_view>

namespace korvadia {

// The names under which views are known to the guide.
struct GuideViewNames {
    // Each value is the constant's own name behind the prefix "GuideViewNames.", and the entries
    // stand in alphabetical order. Keep the values distinct when adding one: two constants with
    // equal values would share one registry entry, and the view registered later would push out
    // the earlier one.
    static constexpr std::string_view ATTACK_SPOT_ATTACK_BUTTON = "GuideViewNames.ATTACK_SPOT_ATTACK_BUTTON";
    static constexpr std::string_view ATTACK_SPOT_COLLECT_BUTTON = "GuideViewNames.ATTACK_SPOT_COLLECT_BUTTON";
    static constexpr std::string_view ATTACK_SPOT_ICON = "GuideViewNames.ATTACK_SPOT_ICON";
    static constexpr std::string_view ATTACK_SPOT_SUBJECT = "GuideViewNames.ATTACK_SPOT_SUBJECT";
    static constexpr std::string_view ATTACK_SPOT_UNIT_SELECTOR = "GuideViewNames.ATTACK_SPOT_UNIT_SELECTOR";
    static constexpr std::string_view BANDITSCAMP_ATTACKABLE_SCREEN = "GuideViewNames.BANDITSCAMP_ATTACKABLE_SCREEN";
    static constexpr std::string_view BANDITSCAMP_REWARD_AVAILABLE_SCREEN =
        "GuideViewNames.BANDITSCAMP_REWARD_AVAILABLE_SCREEN";
    static constexpr std::string_view BATTLEPOINT_VILLAGE_BUILD_BUTTON =
        "GuideViewNames.BATTLEPOINT_VILLAGE_BUILD_BUTTON";
    static constexpr std::string_view BATTLEPOINT_VILLAGE_CLAIM_OPTION =
        "GuideViewNames.BATTLEPOINT_VILLAGE_CLAIM_OPTION";
    static constexpr std::string_view BATTLEPOINT_VILLAGE_RESOURCE_SCREEN =
        "GuideViewNames.BATTLEPOINT_VILLAGE_RESOURCE_SCREEN";
    static constexpr std::string_view BATTLEPOINT_VILLAGE_RESOURCE_TAB =
        "GuideViewNames.BATTLEPOINT_VILLAGE_RESOURCE_TAB";
    static constexpr std::string_view BATTLEPOINT_VILLAGE_TABSCREEN = "GuideViewNames.BATTLEPOINT_VILLAGE_TABSCREEN";
    static constexpr std::string_view BATTLEPOINT_VILLAGE_UPGRADE_SCREEN =
        "GuideViewNames.BATTLEPOINT_VILLAGE_UPGRADE_SCREEN";
    static constexpr std::string_view BUILDING_CONSTRUCTION_SCREEN = "GuideViewNames.BUILDING_CONSTRUCTION_SCREEN";
    // This key is also the beginning of the next one. The registry compares whole keys, so a
    // search for the menu does not find its button.
    static constexpr std::string_view BUILDING_MENU = "GuideViewNames.BUILDING_MENU";
    static constexpr std::string_view BUILDING_MENU_CONSTRUCTION_BUTTON =
        "GuideViewNames.BUILDING_MENU_CONSTRUCTION_BUTTON";
    static constexpr std::string_view CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON =
        "GuideViewNames.CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON";
    static constexpr std::string_view CONQUER_FARMTOWN_ATTACK_BUTTON = "GuideViewNames.CONQUER_FARMTOWN_ATTACK_BUTTON";
    static constexpr std::string_view CONQUER_FARMTOWN_HOLDER = "GuideViewNames.CONQUER_FARMTOWN_HOLDER";
    static constexpr std::string_view CONQUER_FARMTOWN_SCREEN = "GuideViewNames.CONQUER_FARMTOWN_SCREEN";
    static constexpr std::string_view CONQUER_FARMTOWN_SWORDMAN_SELECTION =
        "GuideViewNames.CONQUER_FARMTOWN_SWORDMAN_SELECTION";
    static constexpr std::string_view CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON =
        "GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON";
    static constexpr std::string_view FARMTOWN_DEMAND_SCREEN = "GuideViewNames.FARMTOWN_DEMAND_SCREEN";
    static constexpr std::string_view FARMTOWN_DEMAND_SCREEN_DEMAND_BUTTON =
        "GuideViewNames.FARMTOWN_DEMAND_SCREEN_DEMAND_BUTTON";
    // A key separate from CONQUER_FARMTOWN_HOLDER: a view registered under one of them is not
    // found under the other.
    static constexpr std::string_view FARMTOWN_HOLDER = "GuideViewNames.FARMTOWN_HOLDER";
    static constexpr std::string_view INSTANT_BUY_BUTTON = "GuideViewNames.INSTANT_BUY_BUTTON";
    static constexpr std::string_view MAIN_MENU = "GuideViewNames.MAIN_MENU";
    static constexpr std::string_view MAP = "GuideViewNames.MAP";
    static constexpr std::string_view QUEST_LIST_SCREEN = "GuideViewNames.QUEST_LIST_SCREEN";
    // Has no underscore between RING and MENU, unlike the keys that follow. It sorts before them
    // because M comes before the underscore in ASCII.
    static constexpr std::string_view RINGMENU = "GuideViewNames.RINGMENU";
    static constexpr std::string_view RING_MENU_BUTTON_CONQUER_FARMTOWN =
        "GuideViewNames.RING_MENU_BUTTON_CONQUER_FARMTOWN";
    static constexpr std::string_view RING_MENU_BUTTON_DEMAND = "GuideViewNames.RING_MENU_BUTTON_DEMAND";
    static constexpr std::string_view RING_MENU_CLOSE_BUTTON = "GuideViewNames.RING_MENU_CLOSE_BUTTON";
    static constexpr std::string_view RING_MENU_ITEM_CONTAINER = "GuideViewNames.RING_MENU_ITEM_CONTAINER";
    static constexpr std::string_view SCREEN_BACK_BUTTON_OLD_UI = "GuideViewNames.SCREEN_BACK_BUTTON_OLD_UI";
    static constexpr std::string_view SCREEN_CLOSE_BUTTON = "GuideViewNames.SCREEN_CLOSE_BUTTON";
    static constexpr std::string_view SIDE_BAR_QUEST_ICON = "GuideViewNames.SIDE_BAR_QUEST_ICON";
    static constexpr std::string_view TOWN_MAP_TOGGLE_BUTTON = "GuideViewNames.TOWN_MAP_TOGGLE_BUTTON";
    static constexpr std::string_view TOWN_OVERVIEW = "GuideViewNames.TOWN_OVERVIEW";
    static constexpr std::string_view TOWN_OVERVIEW_PROGRESS_BAR = "GuideViewNames.TOWN_OVERVIEW_PROGRESS_BAR";
    static constexpr std::string_view UNIT_SELECTION_CONTAINER = "GuideViewNames.UNIT_SELECTION_CONTAINER";
};

}  // namespace korvadia
