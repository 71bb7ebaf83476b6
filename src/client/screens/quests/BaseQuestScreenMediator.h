#pragma once

#include <optional>

#include "assets/ScreenWatcher.h"
#include "core/Mediator.h"
#include "models/quests/QuestModel.h"
#include "screens/quests/QuestScreen.h"
#include "widgets/rewards/AnimationSignal.h"

namespace korvadia {

class CheckResourceOverflowSignal;

// What the pop-ups of quests have in common: the way of a reward from its collection to its flight. Each follows its
// own quest only.
class BaseQuestScreenMediator : public Mediator {
public:
    void preRegister() override;
    void onRegister() override;
    void onRemove() override;

protected:
    QuestScreen& screen() const { return dynamic_cast<QuestScreen&>(get_view()); }
    virtual void onQuestUpdated(const TutorialQuest* changed);  // of any quest; none: of all

    Inject<NavigationSignal> navSignal;
    Inject<QuestModel> questModel;

private:
    void followQuest();
    void onCloseScreen();
    void onCollectReward(const Ref<TutorialQuest>& quest);
    void onCollectRewardConfirmed(const Ref<TutorialQuest>& quest);
    void onRewardNotCollected(const TutorialQuest& quest);
    void onQuestFinishedSuccessfully(const TutorialQuest& quest);
    void onQuestClosed();
    void onRewardLanded();
    void close();

    Ref<TutorialQuest> _quest;
    std::vector<RewardAnimationInitialData> _animations;
    bool _isFinished = false;
    std::optional<ScreenWatcher> _watcher;
    Inject<AnimationSignal> _animation;
    Inject<CheckResourceOverflowSignal> _checkResourceOverflow;
    Inject<PopUpScreensRestSignal> _popUpsRest;
    Inject<StartGuidanceSignal> _startGuidance;
};

}  // namespace korvadia
