#include "models/quests/IslandQuestsModel.h"

#include <algorithm>

#include "models/inventory/RewardData.h"
#include "models/player/PlayerModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void IslandQuestsModel::initialize(Json initialData) {
    reset();
    for (const Json record : initialData["progressables"].items())
        if (record["is_island_quest"].flag()) store(record);
}

void IslandQuestsModel::update(Json record) {
    const int id = record["id"].integer();
    const bool wasStored = bool(get(id));
    if (!store(record)) return;
    _status->updateIslandQuestProgressable(*get(id));
    checkForDeletion();
    tell(id, wasStored);
}

void IslandQuestsModel::deleteModel(Json deletion) {
    const auto side = get(deletion["deleted_id"].text());
    if (!side) return;
    _deleted.clear();
    drop(side);
    tell(side->id, true);
}

void IslandQuestsModel::reset() {
    BaseUpdatableModel::reset();
    _deleted.clear();
    pendingDecidedTimeChallenge = nullptr;
}

Ref<IslandQuestProgressable> IslandQuestsModel::parseData(Json raw) {
    const auto side = IslandQuestProgressable::parse(raw, _player->playerGamePhase);
    if (const auto previous = get(side->id)) side->mergePositinalDataFrom(*previous);
    return side;
}

void IslandQuestsModel::checkForDeletion() {
    _deleted.clear();
    for (const auto& quest : get_islandQuestsAsVector())
        if (quest->get_isClosedOrAborted())
            for (const auto& side : quest->get_progressableList()) drop(side);
}

void IslandQuestsModel::drop(const Ref<IslandQuestProgressable>& side) {
    _deleted[side->id] = side;
    _status->dropIslandQuestProgressable(*side);
    std::erase_if(_data, [&](const auto& entry) { return entry.second == side.get(); });
}

void IslandQuestsModel::tell(int id, bool wasStored) {
    const int change = wasStored ? IslandQuestUpdateData::FLAG_QUEST_REMOVED : IslandQuestUpdateData::FLAG_QUEST_ADDED;
    _sideUpdated->dispatch({{id, wasStored == bool(get(id)) ? IslandQuestUpdateData::FLAG_NOTHING_UPDATED : change}});
}

std::vector<Ref<IslandQuest>> IslandQuestsModel::get_islandQuestsAsVector() const {
    std::vector<Ref<IslandQuest>> quests;
    std::map<std::string, Ref<IslandQuest>> byType;
    for (IslandQuestProgressable& side : records()) {
        auto& quest = byType[side.get_islandQuestType()];
        if (!quest) quests.push_back(quest = make<IslandQuest>());
        quest->addProgressable(&side);
    }
    return quests;
}

Ref<IslandQuest> IslandQuestsModel::getIslandQuestByCoordinates(Point place) const {
    for (const auto& quest : get_islandQuestsAsVector())
        if (quest->get_coordinates() == place) return quest;
    return nullptr;
}

int IslandQuestsModel::get_viableIslandQuestAmount() const {
    return int(
        std::ranges::count_if(get_islandQuestsAsVector(), [](const auto& quest) { return quest->get_isViable(); }));
}

Ref<IslandQuestProgressable> IslandQuestsModel::getRecentlyDeletedProgressableById(int id) const {
    const auto found = _deleted.find(id);
    return found == _deleted.end() ? nullptr : found->second;
}

void IslandQuestsModel::updateCurrentActiveIslandForEachIslandQuest(int islandId) {
    for (IslandQuestProgressable& side : records()) side.currentlyActiveIslandId = islandId;
}

void IslandQuestsModel::claimReward(const RewardData& reward, std::string_view action) {
    const auto side = as<IslandQuestProgressable>(reward.data);
    apiService->doApiCall(
        ApiRequest("ApiIslandQuests", "claimReward")
            .with("progressable_id", side ? side->progressableId : "")
            .with("reward_action", action)
            .with("state", QuestState::CLOSED)
            .onlyOnce()
            .onSuccess(this, [this] { _rewards->dispatch(RewardsSignalMap::ON_ISLAND_REWARD_CLAIM_SUCCESS); })
            .onFailure(this, &IslandQuestsModel::onApiRequestFail));
}

}  // namespace korvadia
