#pragma once

#include <optional>

#include "assets/ScreenWatcher.h"
#include "core/Mediator.h"
#include "models/quests/QuestModel.h"
#include "screens/quests/QuestScreen.h"
#include "widgets/rewards/AnimationSignal.h"

namespace korvadia {

class CheckResourceOverflowSignal;

// Base of the mediators of quest pop-ups: collects the reward, and has it fly to the header. Each mediator ignores news
// of other quests.
class BaseQuestScreenMediator : public Mediator {
public:
    void preRegister() override;
    void onRegister() override;
    void onRemove() override;

protected:
    QuestScreen& screen() const { return dynamic_cast<QuestScreen&>(get_view()); }
    virtual void onQuestUpdated(const TutorialQuest* changed);  // the quest that has changed; null: all quests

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
