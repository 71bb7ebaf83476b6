#pragma once

#include <map>
#include <string>

#include "core/SignalMap.h"
#include "server/sync/BaseUpdateData.h"

namespace korvadia {

class TutorialQuest;
struct GuideProperties;

// The feature that lets a reward fly to the header. Only this feature and the header react when the reward lands.
enum class RewardStarter { QUEST, DAILY_GIFT };

class QuestSignalMap : public ASignalMap {
public:
    // Carries the quest that has changed; null if all have.
    static constexpr EventId<const TutorialQuest*> QUEST_DATA_UPDATED{"com.dravenholt.korvadia.signal.UPDATE"};
    static constexpr EventId<> LOCK_SCREEN_FOR_QUEST_ANIMATION{
        "com.dravenholt.korvadia.signal.LOCK_SCREEN_FOR_QUEST_ANIMATION"};
    static constexpr EventId<> HIDE_REWARD_POPUP_WITHOUT_LOCKING_SCREEN{
        "com.dravenholt.korvadia.signal.HIDE_REWARD_POPUP_WITHOUT_LOCKING_SCREEN"};
    static constexpr EventId<> UNLOCK_SCREEN_AFTER_QUEST_ANIMATION{
        "com.dravenholt.korvadia.signal.UNLOCK_SCREEN_AFTER_QUEST_ANIMATION"};
    static constexpr EventId<> LOCK_RESOURCES_FOR_QUEST_ANIMATION{
        "com.dravenholt.korvadia.signal.LOCK_RESOURCES_FOR_QUEST_ANIMATION"};
    // The reward doesn't come, so the locked display of resources is free again.
    static constexpr EventId<> REWARD_STAYS{"QuestSignalMap.REWARD_STAYS"};
    // All rewards of one feature have landed.
    static constexpr EventId<RewardStarter> QUEST_REWARD_TWEEN_FINISHED{
        "com.dravenholt.korvadia.signal.QUEST_REWARD_TWEEN_FINISHED"};
    static constexpr EventId<const TutorialQuest&> QUEST_FINISHED_SUCCESSFULLY{
        "com.dravenholt.korvadia.signal.QUEST_FINISHED_SUCCESSFULLY"};
    // The server has refused to close the quest, or it isn't known whether it has closed it.
    static constexpr EventId<const TutorialQuest&> QUEST_REWARD_NOT_COLLECTED{
        "com.dravenholt.korvadia.signal.QUEST_REWARD_NOT_COLLECTED"};
};

class IslandQuestSignalMap : public ASignalMap {
public:
    // Carries the travel times in seconds, by the units' ids.
    static constexpr EventId<const std::map<std::string, int, std::less<>>&> UNIT_RUNTIMES_RECEIVED{
        "IslandQuestSignalMap.UNIT_RUNTIMES_RECEIVED"};
};

class RewardsSignalMap : public ASignalMap {
public:
    static constexpr EventId<> ON_USE_REWARD_SUCCESS{"com.dravenholt.korvadia.signal.ON_USE_REWARD_SUCCESS"};
    static constexpr EventId<> ON_STASH_REWARD_SUCCESS{"com.dravenholt.korvadia.signal.ON_STASH_REWARD_SUCCESS"};
    static constexpr EventId<> ON_TRASH_REWARD_SUCCESS{"com.dravenholt.korvadia.signal.ON_TRASH_REWARD_SUCCESS"};
    static constexpr EventId<> ON_ISLAND_REWARD_CLAIM_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_ISLAND_REWARD_CLAIM_SUCCESS"};
};

// `elementId` is the id of a quest's side.
struct IslandQuestUpdateData : BaseUpdateData {
    static constexpr int FLAG_NOTHING_UPDATED = 0, FLAG_QUEST_ADDED = 1, FLAG_QUEST_REMOVED = 2;

    bool get_hasQuestBeenAdded() const { return updatedProperties & FLAG_QUEST_ADDED; }
    bool get_hasQuestBeenRemoved() const { return updatedProperties & FLAG_QUEST_REMOVED; }
};
class IslandQuestUpdateSignal : public Signal<const IslandQuestUpdateData&> {};

// The number of unread quests has changed. ProgressableStatusModel has the new one.
class ProgressableStatusUpdateSignal : public Signal<> {};
// Has the guide show the way for `QuestModel::guidedQuest`, as soon as a view is open in which he can.
class StartGuidanceSignal : public Signal<> {};
class SetQuestPositionSignal : public Signal<const GuideProperties&> {};
class HideWelcomeScreenSignal : public Signal<> {};
class ValidateQuestGuidesSignal : public Signal<> {};

}  // namespace korvadia
