#pragma once

#include "core/Event.h"

namespace korvadia {

struct RegisterTutorialDisplayObjectData;

// Events from views to the guide, and from the guide to the game.
struct TutorialGuidanceEventMap {
    static constexpr EventId<const RegisterTutorialDisplayObjectData&> REGISTER_UI{
        "TutorialGuidanceEventMap.REGISTER_UI"};
    static constexpr EventId<> HIDE_GUIDES{"TutorialGuidanceEventMap.HIDE_GUIDES"};
};

}  // namespace korvadia
