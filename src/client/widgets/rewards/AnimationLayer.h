#pragma once

#include "controls/Control.h"
#include "core/Callable.h"
#include "widgets/rewards/RewardTweenFactory.h"

namespace korvadia {

class ParticleEmitter;
class Tween;

// Lets rewards fly above the screens, with a burst where they land. The layer must lie at the stage's origin.
class AnimationLayer : public Control {
public:
    // All rewards that this starter has let fly have landed; raised at once if there were none.
    static constexpr EventId<RewardStarter> ADD_RESOURCES{"AnimationLayerEventMap.ADD_RESOURCES"};

    AnimationLayer();

    void playTween(const std::vector<RewardAnimationData>& flights, RewardStarter starter);
    void cleanUpTweens();  // ends all flights; their rewards never land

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

    // If a type has several emitters, a reward takes one by its index in the flight's list.
    std::map<std::string, std::vector<ParticleEmitter*>> _emitters;
    Container* _pictures;
    std::map<RewardStarter, int> _runningTweenCounter;
};

}  // namespace korvadia
