#include "models/quests/QuestModel.h"

#include <algorithm>
#include <tuple>

#include "foundation/device/DeviceStorageHelper.h"
#include "models/quests/DataQuests.h"
#include "models/quests/QuestSignals.h"
#include "models/quests/TutorialQuest.h"
#include "server/Credentials.h"

namespace korvadia {

QuestModel::QuestModel() = default;
QuestModel::~QuestModel() = default;

void QuestModel::set_playerCredentials(const Credentials& credentials) {
    _guidedTutorialPlayerId = credentials.worldId + "_" + std::to_string(credentials.playerId);
}

void QuestModel::initialize(Json initialData) {
    _hasHideGuides = DeviceStorageHelper::hasHideGuidesData(_guidedTutorialPlayerId);
    _questMap.clear();
    _isInitialized = bool(initialData["progressables"]);
    if (!_isInitialized) return;
    for (const Json record : initialData["progressables"].items()) handleNewQuest(record);
    dispatchQuestDataUpdated();
}

void QuestModel::reset() {
    _questMap.clear();
    _guidedTutorialPlayerId.clear();
    _isInitialized = _hasHideGuides = false;
    DataQuests::reset();
}

// Only a new state counts as a change.
void QuestModel::processBackboneUpdate(Json record) {
    const auto quest = getQuestByProgressableId(record["progressable_id"].text());
    const std::string state = record["state"].text();
    const bool isClosed = state == QuestState::CLOSED;
    if (!_isInitialized || (quest ? !isClosed && quest->state == state : isClosed)) return;
    if (!quest)
        handleNewQuest(record);
    else if (isClosed)
        handleFinishedQuest(*quest);
    else
        quest->set_dynamicData(record);
    dispatchQuestDataUpdated();
}

void QuestModel::handleNewQuest(Json record) {
    const auto known = DataQuests::getQuestByQuestKey(record["progressable_id"].text());
    if (!known) return;
    (_questMap[known->questKey] = make<TutorialQuest>(known))->set_dynamicData(record);
}

void QuestModel::handleFinishedQuest(const TutorialQuest& quest) {
    questSignalMap->dispatch(QuestSignalMap::QUEST_FINISHED_SUCCESSFULLY);
    _questMap.erase(quest.progressableId);
}

void QuestModel::dispatchQuestDataUpdated() { questSignalMap->dispatch(QuestSignalMap::QUEST_DATA_UPDATED); }

Ref<TutorialQuest> QuestModel::getQuestByProgressableId(std::string_view id) const {
    const auto found = _questMap.find(id);
    return found == _questMap.end() ? nullptr : found->second;
}

std::vector<Ref<TutorialQuest>> QuestModel::convertQuestMapToSortedVector() const {
    std::vector<Ref<TutorialQuest>> quests;
    for (const auto& [id, quest] : _questMap) quests.push_back(quest);
    std::ranges::stable_sort(quests, {}, [](const auto& quest) {
        return std::tuple(!quest->get_isSatisfied(), !quest->staticData->isGuided,
                          DataQuests::getQuestOrderIndex(*quest->staticData));
    });
    return quests;
}

bool QuestModel::isQuestInState(std::string_view id, std::string_view state) const {
    const auto quest = getQuestByProgressableId(id);
    return quest && quest->state == state;
}

bool QuestModel::isQuestRunning(std::string_view id) const { return isQuestInState(id, QuestState::RUNNING); }

bool QuestModel::isQuestUnread(std::string_view id) const {
    const auto quest = getQuestByProgressableId(id);
    return quest && !quest->isRead;
}

std::set<std::string> QuestModel::get_freeTrialAdvisorData() const {
    constexpr std::pair<std::string_view, const char*> trials[] = {{DataQuests::PREMIUM_CURATOR_QUEST, "curator"},
                                                                   {DataQuests::PREMIUM_CAPTAIN_QUEST, "captain"},
                                                                   {DataQuests::PREMIUM_PRIEST_QUEST, "priest"},
                                                                   {DataQuests::PREMIUM_COMMANDER_QUEST, "commander"},
                                                                   {DataQuests::PREMIUM_TRADER_QUEST, "trader"}};
    std::set<std::string> advisors;
    for (const auto& [quest, advisor] : trials)
        if (isQuestRunning(quest)) advisors.insert(advisor);
    return advisors;
}

Ref<TutorialQuest> QuestModel::get_currentlyActiveGuidedQuest() const {
    for (const auto& [id, quest] : _questMap)
        if (quest->staticData->isGuided && (quest->get_isRunning() || quest->get_isSatisfied())) return quest;
    return nullptr;
}

bool QuestModel::get_isAnyGuidedQuestActive() const { return bool(get_currentlyActiveGuidedQuest()); }

}  // namespace korvadia
