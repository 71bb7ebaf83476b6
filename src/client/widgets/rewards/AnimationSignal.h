#pragma once

#include <string>
#include <vector>

#include "core/Rect.h"
#include "models/quests/QuestSignals.h"

namespace korvadia {

// A reward that shall fly from where it is shown.
struct RewardAnimationInitialData {
    std::string animationType;  // one of `RewardTweenFactory`
    Point startPosition;        // on the stage, of its upper left corner
    std::string textureId;      // of a power or a unit
};

// Lets rewards fly. `QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED` says that they have landed.
class AnimationSignal : public Signal<const std::vector<RewardAnimationInitialData>&, RewardStarter> {};

}  // namespace korvadia
