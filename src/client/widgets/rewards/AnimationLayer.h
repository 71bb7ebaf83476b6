#pragma once

#include "controls/Control.h"
#include "core/Callable.h"
#include "widgets/rewards/RewardTweenFactory.h"

namespace korvadia {

class ParticleEmitter;
class Tween;

// Lets rewards fly above the screens, with a burst where they land. It lies at the stage's origin.
class AnimationLayer : public Control {
public:
    // The last of all that this starter lets fly has landed; at once if there is nothing to fly.
    static constexpr EventId<RewardStarter> ADD_RESOURCES{"AnimationLayerEventMap.ADD_RESOURCES"};

    AnimationLayer();

    void playTween(const std::vector<RewardAnimationData>& flights, RewardStarter starter);
    void cleanUpTweens();  // nothing lands

    void dispose() override;

private:
    // Seconds from a flight's start.
    struct Schedule {
        double burst, landing, end;
    };
    ParticleEmitter* emitterFor(const std::string& type, std::size_t index) const;
    // Each gives the place of the burst.
    Point tweenResource(const RewardAnimationData& flight);
    Point tweenUnitReward(const RewardAnimationData& flight);
    Point tweenItemToCenter(const RewardAnimationData& flight);
    Point flyStraight(DisplayObject& picture, Point start, Point end);
    Tween* launch(DisplayObject& picture, Point start, double seconds);
    void removeTweenedObject(DisplayObject& picture);
    void after(double seconds, Callable<> call);
    void unlockResources(RewardStarter starter);

    // Several for one type are taken by a flight's place in its list.
    std::map<std::string, std::vector<ParticleEmitter*>> _emitters;
    Container* _pictures;
    std::map<RewardStarter, int> _runningTweenCounter;
};

}  // namespace korvadia
