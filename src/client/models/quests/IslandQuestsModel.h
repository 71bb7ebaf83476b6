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

// What the player gives to meet a challenge, if it takes anything.
struct ChallengeInput {
    std::vector<Ref<AUnitVo>> units;  // `count` says how many
    ResourcesVo resources;
};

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
    bool isAnyWaitOver(double serverTimeMs) const;  // and the server hasn't said so yet

    // A challenge of time starts by itself, as soon as the chosen side is running.
    void decideForProgressable(const IslandQuestProgressable& side, int townId);
    void challengeProgressable(const IslandQuestProgressable& side, const ChallengeInput& input = {});
    void rotateIslandQuest(const IslandQuestProgressable& side);  // for another quest in its place
    // From the active town; tells UNIT_RUNTIMES_RECEIVED of the latest question.
    void fetchUnitRuntimesForIslandQuestTownId(int questTownId);
    void claimReward(const RewardData& reward, std::string_view action);  // "use", "stash" or "trash"
    Signal<> sentSignal;                                                  // troops or goods

    Ref<IslandQuestProgressable> getIslandQuestProgressableById(int id) const { return get(id); }
    Ref<IslandQuestProgressable> getRecentlyDeletedProgressableById(int id) const;  // by the last change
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
    std::function<double()> progressOf(const IslandQuestProgressable& side) const;  // it rises with what is ordered

    int _pendingDecidedTimeChallenge = 0;  // the side that is decided for, and has not come back as running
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
