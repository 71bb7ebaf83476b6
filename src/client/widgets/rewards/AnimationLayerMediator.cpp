/*
 * Links the reward signals to the layer: requests from AnimationSignal become flights that the
 * layer plays, and its landing event goes out as the quest signal, with the same starter.
 */
#include "models/quests/QuestSignals.h"
#include "ui/Kit.h"
#include "widgets/rewards/AnimationLayer.h"

namespace korvadia {

class AnimationLayerMediator : public Mediator {
public:
    void onRegister() override;

private:
    Inject<AnimationLayer> _view;
    Inject<AnimationSignal> _animation;
    Inject<QuestSignalMap> _questSignals;
    Inject<ResetManager> _resets;
};

void AnimationLayerMediator::onRegister() {
    _resets->registerForWorldLogoutReset(&*_view, &AnimationLayer::cleanUpTweens);
    _animation->add(this, [this](const std::vector<RewardAnimationInitialData>& requests, RewardStarter starter) {
        // Requests of unknown type are dropped on the way, so the layer may get an empty list; it
        // then reports the landing at once.
        _view->playTween(RewardTweenFactory::getTweenData(requests), starter);
    });
    _view->on(AnimationLayer::ADD_RESOURCES, this, [this](RewardStarter starter) {
        _questSignals->dispatch(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, starter);
    });
}

void wireRewardAnimations(Wiring& wiring) {
    wiring.signal<AnimationSignal>();
    wiring.mediator<AnimationLayer, AnimationLayerMediator>();
}

}  // namespace korvadia
