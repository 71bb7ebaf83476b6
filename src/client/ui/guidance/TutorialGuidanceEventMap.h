#pragma once

#include "core/Event.h"

namespace korvadia {

struct GuideProperties;
struct RegisterTutorialDisplayObjectData;

// What views, steps and the guide tell each other.
struct TutorialGuidanceEventMap {
    static constexpr std::string_view UI_REGISTERED_EVENT = "TutorialGuidanceEventMap.UI_REGISTERED_EVENT_";  // + name

    static constexpr EventId<const RegisterTutorialDisplayObjectData&> REGISTER_UI{
        "TutorialGuidanceEventMap.REGISTER_UI"};
    static constexpr EventId<const GuideProperties&> SET_GUIDANCE_PROPERTIES{
        "TutorialGuidanceEventMap.SET_GUIDANCE_PROPERTIES"};
    static constexpr EventId<> GUIDANCE_STEP_FINISHED{"TutorialGuidanceEventMap.GUIDANCE_STEP_FINISHED"};
    static constexpr EventId<> GUIDANCE_STEP_INVALID{"TutorialGuidanceEventMap.GUIDANCE_STEP_INVALID"};
    static constexpr EventId<> GUIDANCE_FINISHED{"TutorialGuidanceEventMap.GUIDANCE_FINISHED"};
    static constexpr EventId<> TUTORIAL_GUIDANCE_COMPLETED{"TutorialGuidanceEventMap.TUTORIAL_GUIDANCE_COMPLETED"};
    static constexpr EventId<> RING_MENU_MENU_OPENED{"TutorialGuidanceEventMap.RING_MENU_MENU_OPENED"};
    static constexpr EventId<> RING_MENU_MENU_CLOSED{"TutorialGuidanceEventMap.RING_MENU_MENU_CLOSED"};
    static constexpr EventId<> BUILDING_MENU_OPENED{"TutorialGuidanceEventMap.BUILDING_MENU_OPENED"};
    static constexpr EventId<> BUILDING_MENU_CLOSED{"TutorialGuidanceEventMap.BUILDING_MENU_CLOSED"};
    static constexpr EventId<std::string_view> TOWN_OVERVIEW_BUILDING_SELECTED{
        "TutorialGuidanceEventMap.TOWN_OVERVIEW_BUILDING_SELECTED"};
    static constexpr EventId<> TOWN_OVERVIEW_BUILDING_NOTHING_SELECTED{
        "TutorialGuidanceEventMap.TOWN_OVERVIEW_BUILDING_NOTHING_SELECTED"};
    static constexpr EventId<> GUIDANCE_UI_LAYOUT_UPDATED{"TutorialGuidanceEventMap.GUIDANCE_UI_LAYOUT_UPDATED"};
    static constexpr EventId<> HIDE_GUIDES{"TutorialGuidanceEventMap.HIDE_GUIDES"};
};

}  // namespace korvadia
