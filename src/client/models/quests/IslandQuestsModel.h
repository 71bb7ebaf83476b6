#pragma once

#include <functional>

#include "models/quests/IslandQuest.h"
#include "models/quests/QuestSignals.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class ApiRequest;
class PlayerModel;
class ProgressableStatusModel;
class RewardData;
class UnitsModel;

// The units or resources that the player spends on a challenge, if it needs any.
struct ChallengeInput {
    std::vector<Ref<AUnitVo>> units;  // the `count` of each unit tells how many
    ResourcesVo resources;
};

// The sides of the player's island quests. A quest is removed by the change that closes or aborts it.
class IslandQuestsModel : public BaseUpdatableModel<IslandQuestProgressable> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override;
    IslandQuestUpdateSignal& get_updateSignal() { return *_sideUpdated; }

    // These make new IslandQuest objects at each call.
    std::vector<Ref<IslandQuest>> get_islandQuestsAsVector() const;
    Ref<IslandQuest> getIslandQuestByCoordinates(Point place) const;
    int get_viableIslandQuestAmount() const;
    bool isAnyWaitOver(double serverTimeMs) const;  // true from the end of the wait until the server reports it

    // If the side's challenge only takes time, it starts automatically as soon as the chosen side is running.
    void decideForProgressable(const IslandQuestProgressable& side, int townId);
    void challengeProgressable(const IslandQuestProgressable& side, const ChallengeInput& input = {});
    void rotateIslandQuest(const IslandQuestProgressable& side);  // replaces the quest by another one
    // Requests the travel times from the active town. UNIT_RUNTIMES_RECEIVED carries the answer to the latest request.
    void fetchUnitRuntimesForIslandQuestTownId(int questTownId);
    void claimReward(const RewardData& reward, std::string_view action);  // "use", "stash" or "trash"
    Signal<> sentSignal;                                                  // troops or resources were sent

    Ref<IslandQuestProgressable> getIslandQuestProgressableById(int id) const { return get(id); }
    // a side that the last change has removed
    Ref<IslandQuestProgressable> getRecentlyDeletedProgressableById(int id) const;
    void updateCurrentActiveIslandForEachIslandQuest(int islandId);

private:
    Ref<IslandQuestProgressable> parseData(Json raw) override;
    void checkForDeletion();
    void drop(const Ref<IslandQuestProgressable>& side);
    void tell(int id, bool wasStored);

    void startProgressable(const IslandQuestProgressable& side);
    void startDecidedTimeChallenge();
    void sendUnitsToIslandQuest(const IslandQuestProgressable& side, const std::vector<Ref<AUnitVo>>& units);
    void sendResourcesToIslandQuest(const IslandQuestProgressable& side, const ResourcesVo& resources);
    void onUnitRuntimesReceived(Json secondsByUnit);
    void give(ApiRequest order);
    // a figure for `ApiRequest::provenBy`, which rises if the order was carried out
    std::function<double()> progressOf(const IslandQuestProgressable& side) const;

    int _pendingDecidedTimeChallenge = 0;  // the chosen side, until the server reports that it is running
    int _runtimesQuestion = 0;
    std::map<int, Ref<IslandQuestProgressable>> _deleted;
    Inject<IslandQuestUpdateSignal> _sideUpdated;
    Inject<IslandQuestSignalMap> _signals;
    Inject<PlayerModel> _player;
    Inject<RewardsSignalMap> _rewards;
    Inject<ProgressableStatusModel> _status;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
