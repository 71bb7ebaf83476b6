#pragma once

#include "models/quests/IslandQuest.h"
#include "models/quests/QuestSignals.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class PlayerModel;
class ProgressableStatusModel;
class RewardData;

// The sides of the player's island quests. A quest leaves with the change that closes or aborts it.
class IslandQuestsModel : public BaseUpdatableModel<IslandQuestProgressable> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override;
    IslandQuestUpdateSignal& get_updateSignal() { return *_sideUpdated; }

    // Quests are put together anew at each question.
    std::vector<Ref<IslandQuest>> get_islandQuestsAsVector() const;
    Ref<IslandQuest> getIslandQuestByCoordinates(Point place) const;
    int get_viableIslandQuestAmount() const;

    void claimReward(const RewardData& reward, std::string_view action);  // "use", "stash" or "trash"

    Ref<IslandQuestProgressable> getIslandQuestProgressableById(int id) const { return get(id); }
    Ref<IslandQuestProgressable> getRecentlyDeletedProgressableById(int id) const;  // by the last change
    void updateCurrentActiveIslandForEachIslandQuest(int islandId);

    Ref<IslandQuestProgressable> pendingDecidedTimeChallenge;  // decided for, and not started yet

private:
    Ref<IslandQuestProgressable> parseData(Json raw) override;
    void checkForDeletion();
    void drop(const Ref<IslandQuestProgressable>& side);
    void tell(int id, bool wasStored);

    std::map<int, Ref<IslandQuestProgressable>> _deleted;
    Inject<IslandQuestUpdateSignal> _sideUpdated;
    Inject<PlayerModel> _player;
    Inject<RewardsSignalMap> _rewards;
    Inject<ProgressableStatusModel> _status;
};

}  // namespace korvadia
