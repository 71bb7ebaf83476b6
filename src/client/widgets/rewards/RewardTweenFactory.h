#pragma once

#include <map>

#include "widgets/rewards/AnimationSignal.h"

namespace korvadia {

// The way of one reward.
struct RewardAnimationData {
    std::string textureId;
    std::vector<Point> curvePoints;  // three points for a flight to the header; the last one is the target
    std::string animationType;
    Point startPosition, targetPosition;
};

// Knows what rewards look like, and where they fly.
struct RewardTweenFactory {
    static constexpr const char* REWARD_RESOURCE_TWEEN_WOOD = "REWARD_RESOURCE_TWEEN_WOOD";
    static constexpr const char* REWARD_RESOURCE_TWEEN_STONE = "REWARD_RESOURCE_TWEEN_STONE";
    static constexpr const char* REWARD_RESOURCE_TWEEN_IRON = "REWARD_RESOURCE_TWEEN_IRON";
    static constexpr const char* REWARD_TWEEN_FAVOR = "REWARD_TWEEN_FAVOR";
    static constexpr const char* REWARD_TWEEN_GOLD = "REWARD_TWEEN_GOLD";
    static constexpr const char* REWARD_TWEEN_UNITS = "REWARD_TWEEN_UNITS";
    static constexpr const char* REWARD_TWEEN_POWER = "REWARD_TWEEN_POWER";
    static constexpr const char* REWARD_TWEEN_COINS_OF_WAR = "REWARD_TWEEN_COINS_OF_WAR";
    static constexpr const char* REWARD_TWEEN_COINS_OF_WISDOM = "REWARD_TWEEN_COINS_OF_WISDOM";
    static constexpr const char* REWARD_TWEEN_CULTURE = "REWARD_TWEEN_CULTURE";

    // Targets on the stage by type, which the header sets. Without a target, a reward flies to the upper middle of the
    // screen.
    static inline std::map<std::string, Point, std::less<>> TARGET_POSITIONS;

    // Requests of an unknown type give nothing.
    static std::vector<RewardAnimationData> getTweenData(const std::vector<RewardAnimationInitialData>& requests);
};

}  // namespace korvadia
