#pragma once

#include <map>
#include <string>

#include "core/SignalMap.h"
#include "server/sync/BaseUpdateData.h"

namespace korvadia {

struct GuideProperties;

class QuestSignalMap : public ASignalMap {
public:
    static constexpr EventId<> QUEST_DATA_UPDATED{"com.dravenholt.korvadia.signal.UPDATE"};
    static constexpr EventId<> LOCK_SCREEN_FOR_QUEST_ANIMATION{
        "com.dravenholt.korvadia.signal.LOCK_SCREEN_FOR_QUEST_ANIMATION"};
    static constexpr EventId<> HIDE_REWARD_POPUP_WITHOUT_LOCKING_SCREEN{
        "com.dravenholt.korvadia.signal.HIDE_REWARD_POPUP_WITHOUT_LOCKING_SCREEN"};
    static constexpr EventId<> UNLOCK_SCREEN_AFTER_QUEST_ANIMATION{
        "com.dravenholt.korvadia.signal.UNLOCK_SCREEN_AFTER_QUEST_ANIMATION"};
    static constexpr EventId<> LOCK_RESOURCES_FOR_QUEST_ANIMATION{
        "com.dravenholt.korvadia.signal.LOCK_RESOURCES_FOR_QUEST_ANIMATION"};
    // Of any reward that has flown in, not only of a quest's.
    static constexpr EventId<> QUEST_REWARD_TWEEN_FINISHED{
        "com.dravenholt.korvadia.signal.QUEST_REWARD_TWEEN_FINISHED"};
    static constexpr EventId<> QUEST_FINISHED_SUCCESSFULLY{
        "com.dravenholt.korvadia.signal.QUEST_FINISHED_SUCCESSFULLY"};
};

class IslandQuestSignalMap : public ASignalMap {
public:
    // Seconds, by unit id.
    static constexpr EventId<const std::map<std::string, int>&> UNIT_RUNTIMES_RECEIVED{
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

// Its element is one side of a quest.
struct IslandQuestUpdateData : BaseUpdateData {
    static constexpr int FLAG_NOTHING_UPDATED = 0, FLAG_QUEST_ADDED = 1, FLAG_QUEST_REMOVED = 2;

    bool get_hasQuestBeenAdded() const { return updatedProperties & FLAG_QUEST_ADDED; }
    bool get_hasQuestBeenRemoved() const { return updatedProperties & FLAG_QUEST_REMOVED; }
};
class IslandQuestUpdateSignal : public Signal<const IslandQuestUpdateData&> {};

class SetQuestPositionSignal : public Signal<const GuideProperties&> {};
class HideWelcomeScreenSignal : public Signal<> {};
class ValidateQuestGuidesSignal : public Signal<> {};

}  // namespace korvadia
