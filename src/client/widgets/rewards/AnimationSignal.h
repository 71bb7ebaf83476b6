#pragma once

#include <string>
#include <vector>

#include "core/Rect.h"
#include "models/quests/QuestSignals.h"

namespace korvadia {

// A reward that flies from the place where it is shown.
struct RewardAnimationInitialData {
    std::string animationType;  // one of `RewardTweenFactory`
    Point startPosition;        // the upper left corner, on the stage
    std::string textureId;      // of a power or a unit
};

// Lets rewards fly. `QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED` tells that all have landed.
class AnimationSignal : public Signal<const std::vector<RewardAnimationInitialData>&, RewardStarter> {};

}  // namespace korvadia
