/*
 * Turns reward requests into flights with a picture, a start, a target and, for some types, a
 * curve. The table of flying rewards decides what a type looks like and how it moves; getTweenData
 * looks up each request there, finds the target and has the curve computed from both ends. Targets
 * are read from the shared map at the time of the call, so a later change does not reach flights
 * already made.
 */
#include "widgets/rewards/RewardTweenFactory.h"

#include <algorithm>

#include "stage/Stage.h"
#include "ui/Kit.h"

namespace korvadia {

namespace {

using RewardCurve = std::vector<Point> (*)(Point start, Point target);

// Gives whole steps from the start's height. From y 805 to 100, part 0.3 gives 805 - 211 = 594 and
// part 0.7 gives 805 - 493 = 312. A target below the start works too, as the difference then turns
// negative.
double heightOnTheWay(Point start, Point target, double part) {
    return start.y - std::trunc((start.y - target.y) * part);
}

// The reward swings out to the right of its icon in the header.
std::vector<Point> getResourceCurvePoints(Point start, Point target) {
    return {{target.x + scaled(30), heightOnTheWay(start, target, 0.3)},
            {target.x + scaled(70), heightOnTheWay(start, target, 0.7)},
            target};
}

// The reward sways about its start.
std::vector<Point> getFavorCurvePoints(Point start, Point target) {
    return {{start.x + scaled(50), heightOnTheWay(start, target, 0.3)},
            {start.x - scaled(50), heightOnTheWay(start, target, 0.7)},
            target};
}

struct FlyingReward {
    std::string_view type;
    const char* textureId = nullptr;  // null: the request names the texture
    RewardCurve curve = nullptr;
};
// An entry without a curve leaves the flight's curve points empty. An entry without a texture
// needs one in the request.
constexpr FlyingReward FLYING_REWARDS[]{
    {RewardTweenFactory::REWARD_RESOURCE_TWEEN_WOOD, "subscreen_resource_wood_icon", getResourceCurvePoints},
    {RewardTweenFactory::REWARD_RESOURCE_TWEEN_STONE, "subscreen_resource_stone_icon", getResourceCurvePoints},
    {RewardTweenFactory::REWARD_RESOURCE_TWEEN_IRON, "subscreen_resource_iron_icon", getResourceCurvePoints},
    {RewardTweenFactory::REWARD_TWEEN_FAVOR, "favor_small", getFavorCurvePoints},
    {RewardTweenFactory::REWARD_TWEEN_GOLD, "subscreen_resource_gold_icon", getFavorCurvePoints},
    {RewardTweenFactory::REWARD_TWEEN_UNITS},
    {RewardTweenFactory::REWARD_TWEEN_POWER},
    {RewardTweenFactory::REWARD_TWEEN_COINS_OF_WAR, "coins_of_war"},
    {RewardTweenFactory::REWARD_TWEEN_COINS_OF_WISDOM, "coins_of_wisdom"},
    {RewardTweenFactory::REWARD_TWEEN_CULTURE, "culture_points"},
};

Point targetOfReward(std::string_view type) {
    const auto& targets = RewardTweenFactory::TARGET_POSITIONS;
    if (const auto found = targets.find(type); found != targets.end()) return found->second;
    // On a stage of 1000 by 800, this is about (500, 240).
    return {0.5 * Stage::current().get_stageWidth(), 0.3 * Stage::current().get_stageHeight()};
}

}  // namespace

std::vector<RewardAnimationData> RewardTweenFactory::getTweenData(
    const std::vector<RewardAnimationInitialData>& requests) {
    std::vector<RewardAnimationData> flights;
    for (auto& [type, start, textureId] : requests) {
        const auto kind = std::ranges::find(FLYING_REWARDS, type, &FlyingReward::type);
        // The result can thus be shorter than the requests, and their indexes need not match.
        if (kind == std::end(FLYING_REWARDS)) continue;
        const Point target = targetOfReward(type);
        flights.push_back({kind->textureId ? kind->textureId : textureId, {}, type, start, target});
        if (kind->curve) flights.back().curvePoints = kind->curve(start, target);
    }
    return flights;
}

}  // namespace korvadia
