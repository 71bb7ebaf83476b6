#include "models/quests/QuestModel.h"

#include <algorithm>
#include <tuple>

#include "foundation/device/DeviceStorageHelper.h"
#include "messages/NavigationObject.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/quests/DataQuests.h"
#include "models/quests/ProgressableStatusModel.h"
#include "models/quests/TutorialQuest.h"
#include "server/Credentials.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/guidance/GuidanceSignals.h"

namespace korvadia {

static constexpr double NEVER = std::numeric_limits<double>::infinity();

QuestModel::QuestModel() : _openNextQuestAfterTimeInMs(NEVER) {}
QuestModel::~QuestModel() = default;

void QuestModel::postConstruct() {
    questSignalMap->add(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, this, [this](RewardStarter starter) {
        if (starter == RewardStarter::QUEST) onRewardLanded();
    });
    _guidanceFinished->add(this, [this] { guidedQuest = nullptr; });
    _popUpsRest->add(this, &QuestModel::openWaitingScreen);
}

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
    _isInitialized = _hasHideGuides = isRewardFlying = _isPopUpOpen = _isGuidanceDue = false;
    guidedQuest = nullptr;
    _openScreens.clear();
    _waitingScreens.clear();
    _delayedScreens.clear();
    _endOfDelay.stop();
    _heartbeat->beatPerSecond->remove(this);
    DataQuests::reset();
}

// Changes on the server

void QuestModel::processBackboneUpdate(Json record) {
    if (!_isInitialized) return;
    auto quest = getQuestByProgressableId(record["progressable_id"].text());
    const std::string state = record["state"].text();
    if (state == QuestState::CLOSED) {
        if (quest) handleFinishedQuest(quest);
        return;
    }
    if (quest && quest->state == state) return quest->set_dynamicData(record);
    if (quest)
        updateQuestData(quest, record);
    else
        quest = handleNewQuest(record);
    dispatchQuestDataUpdated(quest.get());
}

Ref<TutorialQuest> QuestModel::handleNewQuest(Json record) {
    const auto known = DataQuests::getQuestByQuestKey(record["progressable_id"].text());
    if (!known) return nullptr;
    const auto quest = make<TutorialQuest>(known);
    quest->set_dynamicData(record);
    _status->updateQuestProgressable(*quest);
    _questMap[known->questKey] = quest;
    guideIfNeeded(quest);
    return quest;
}

void QuestModel::updateQuestData(const Ref<TutorialQuest>& quest, Json record) {
    const bool wasRunning = quest->get_isRunning();
    quest->set_dynamicData(record);
    if (quest->get_isRunning()) {
        const bool isGuestQuest = getViewStateByQuest(*quest) != ViewStates::QUEST_SCREEN;
        if (!isGuestQuest) _sound->dispatch({SoundNames::QUEST_ACCEPT});
        guideIfNeeded(quest);
    } else if (quest->get_isSatisfied()) {
        _sound->dispatch({SoundNames::QUEST_COMPLETED, {SoundNames::QUEST_REWARD}});
        if (!wasRunning) return openScreen(quest);
        _delayedScreens.push_back(quest);  // at the soonest after the screen whose order has fulfilled it could close
        const double delay = quest->staticData->rewardScreenDelayInSeconds;
        if (delay > 0 || !_endOfDelay.isRunning()) _endOfDelay.start(delay * 1000);
    }
}

void QuestModel::guideIfNeeded(const Ref<TutorialQuest>& quest) {
    if (quest->get_isRunning() && quest->staticData->isGuided && get_isGuidanceEnabledForUser()) guidedQuest = quest;
}

// Its pop-up lets the reward fly at the first event, while the quest is still here.
void QuestModel::handleFinishedQuest(const Ref<TutorialQuest>& quest) {
    _openNextQuestAfterTimeInMs = NEVER;
    questSignalMap->dispatch(QuestSignalMap::QUEST_FINISHED_SUCCESSFULLY, *quest);
    _status->markQuestProgressableAsRead(*quest);
    _sound->dispatch({SoundNames::QUEST_REWARD});
    _questMap.erase(quest->progressableId);
    quest->state = QuestState::CLOSED;
    forgetScreensOf(quest);
    if (guidedQuest == quest) guidedQuest = nullptr;
    questSignalMap->dispatch(quest->staticData->isGuided && get_isGuidanceEnabledForUser()
                                 ? QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION
                                 : QuestSignalMap::HIDE_REWARD_POPUP_WITHOUT_LOCKING_SCREEN);
    dispatchQuestDataUpdated(quest.get());
    if (!isRewardFlying) questSignalMap->dispatch(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, RewardStarter::QUEST);
}

void QuestModel::dispatchQuestDataUpdated(const TutorialQuest* quest) {
    questSignalMap->dispatch(QuestSignalMap::QUEST_DATA_UPDATED, quest);
}

// Rewards

void QuestModel::collectReward(const TutorialQuest& quest) {
    const auto own = getQuestByProgressableId(quest.progressableId);
    _polling->registerForNotification("TutorialQuest");
    give(ApiRequest("ApiProgressable", "progressTo")
             .with("progressable_id", quest.progressableId)
             .with("state", QuestState::CLOSED)
             .onSuccess(this,
                        [this, own](Json data) {
                            onApiRequestSuccess(data);
                            onRewardNotCollected(own);
                        })
             .onFailure(this, [this, own](AError& error) {
                 onRewardNotCollected(own);
                 onApiRequestFail(error);
             }));
}

// Where the answer has closed the quest, there is nothing to tell.
void QuestModel::onRewardNotCollected(const Ref<TutorialQuest>& quest) {
    if (quest && getQuestByProgressableId(quest->progressableId) == quest)
        questSignalMap->dispatch(QuestSignalMap::QUEST_REWARD_NOT_COLLECTED, *quest);
}

void QuestModel::onRewardLanded() {
    isRewardFlying = false;
    _openNextQuestAfterTimeInMs = _heartbeat->get_currentServertime() + NEXT_QUEST_DELAY_MS;
    _heartbeat->beatPerSecond->add(this, &QuestModel::onHeartbeat);
}

void QuestModel::onHeartbeat(double serverTimeMs) {
    if (serverTimeMs <= _openNextQuestAfterTimeInMs) return;
    _heartbeat->beatPerSecond->remove(this);
    questSignalMap->dispatch(QuestSignalMap::UNLOCK_SCREEN_AFTER_QUEST_ANIMATION);
    startTutorialGuidance();
}

// The guidance

void QuestModel::startTutorialGuidance() {
    _isGuidanceDue = _isPopUpOpen;  // he is let finish reading
    if (!_isGuidanceDue && get_isGuidanceEnabledForUser() && !startSpecialQuestGuides()) showAutoOpenQuestScreens();
}

// True: it has opened a pop-up.
bool QuestModel::startSpecialQuestGuides() {
    const auto lumber = getQuestByProgressableId(DataQuests::BUILD_LUMBER_MINOR_QUEST);
    const auto storage = getQuestByProgressableId(DataQuests::BUILD_STORAGE_QUEST);
    const bool isCongratulationDue = !lumber && storage && _isLastGuidanceInitiated;
    if (lumber || isCongratulationDue) _isLastGuidanceInitiated = bool(lumber);
    if (isCongratulationDue) _navigate->to(ViewStates::TUTORIAL_FINISHED_SCREEN);

    const auto& quest = lumber ? lumber : storage;
    if (quest && quest->get_isSatisfied())
        openScreen(quest);
    else if (quest && quest->get_isRunning() && (lumber || isCongratulationDue))
        startGuidance(quest);
    return isCongratulationDue || (quest && quest->get_isSatisfied());
}

void QuestModel::startGuidance(const Ref<TutorialQuest>& quest) {
    guidedQuest = quest;
    _startGuidance->dispatch();
}

void QuestModel::showAutoOpenQuestScreens() {
    for (const auto& quest : convertQuestMapToSortedVector()) {
        const bool isToday =
            quest->staticData->questKey != DataQuests::REGISTER_DP_QUEST || DeviceStorageHelper::canShowRegisterQuest();
        if (quest->staticData->autoOpen && isToday) return openScreen(quest);
    }
}

void QuestModel::disableTutorialGuidance() {
    DeviceStorageHelper::saveHideGuidesData(_guidedTutorialPlayerId);
    _hasHideGuides = true;
    std::erase_if(_waitingScreens, [](auto& quest) { return !quest->get_isSatisfied(); });
    _guidanceFinished->dispatch();
}

// Pop-ups

std::string_view QuestModel::getViewStateByQuest(const TutorialQuest& quest) {
    if (quest.progressableId == DataQuests::REGISTER_DP_QUEST) return ViewStates::FINISH_REGISTRATION_QUEST_SCREEN;
    if (quest.progressableId == DataQuests::SET_NAME_DP_QUEST) return ViewStates::SET_NAME_QUEST_SCREEN;
    return ViewStates::QUEST_SCREEN;
}

// It waits until it has opened: the pop-ups refuse all that comes while one of them moves.
void QuestModel::openScreen(const Ref<TutorialQuest>& quest) {
    if (std::ranges::find(_waitingScreens, quest) == _waitingScreens.end()) _waitingScreens.push_back(quest);
    openWaitingScreen(_isPopUpOpen);
}

void QuestModel::openWaitingScreen(bool isPopUpOpen) {
    _isPopUpOpen = isPopUpOpen;
    const auto next = std::ranges::find_if(_waitingScreens, [&](auto& quest) {
        return !isPopUpOpen || (!_openScreens.empty() && _openScreens.back() == quest);
    });
    if (next != _waitingScreens.end())
        _navigate->to(getViewStateByQuest(**next), *next);
    else if (_isGuidanceDue)
        startTutorialGuidance();
}

void QuestModel::openDelayedScreens() {
    for (const auto& quest : std::exchange(_delayedScreens, {})) openScreen(quest);
}

void QuestModel::forgetScreensOf(const Ref<TutorialQuest>& quest) {
    std::erase(_waitingScreens, quest);
    std::erase(_delayedScreens, quest);
}

void QuestModel::onScreenOpened(const Ref<TutorialQuest>& quest) {
    forgetScreensOf(quest);
    _openScreens.push_back(quest);
    _status->markQuestProgressableAsRead(*quest);
}

void QuestModel::onScreenClosed(const Ref<TutorialQuest>& quest) {
    if (const auto closed = std::ranges::find(_openScreens, quest); closed != _openScreens.end())
        _openScreens.erase(closed);
}

// What there is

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
