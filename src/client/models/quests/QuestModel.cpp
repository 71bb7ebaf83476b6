/*
 * Holds the player's open tutorial quests and turns server changes into signals, sounds, pop-ups
 * and guidance. Records enter through initialize() and processBackboneUpdate(), which create,
 * update or finish a quest. Satisfied quests wait in _untoldRewards until announce() opens their
 * screen. Once a finished quest's reward has landed, a countdown on the heartbeat unlocks the
 * screen and starts the guidance again. Credentials must be set before initialize(), because the
 * stored choice to hide guides is looked up under the player's id.
 */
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

// Infinity lets the heartbeat's time comparison hold off by itself while no countdown is running.
static constexpr double NEVER = std::numeric_limits<double>::infinity();

QuestModel::QuestModel() : _openNextQuestAfterTimeInMs(NEVER) {}
QuestModel::~QuestModel() = default;

void QuestModel::postConstruct() {
    questSignalMap->add(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, this, [this](RewardStarter starter) {
        if (starter == RewardStarter::QUEST) onRewardLanded();
    });
    _guidanceFinished->add(this, [this] { guidedQuest = nullptr; });
}

void QuestModel::set_playerCredentials(const Credentials& credentials) {
    // World "w1" and player 7 give "w1_7", which keeps the choice to hide guides apart for each
    // player on a device.
    _guidedTutorialPlayerId = credentials.worldId + "_" + std::to_string(credentials.playerId);
}

void QuestModel::initialize(Json initialData) {
    _hasHideGuides = DeviceStorageHelper::hasHideGuidesData(_guidedTutorialPlayerId);
    _questMap.clear();
    // Without this list the model stays uninitialized, and processBackboneUpdate() ignores what
    // comes in.
    _isInitialized = bool(initialData["progressables"]);
    if (!_isInitialized) return;
    for (const Json record : initialData["progressables"].items()) handleNewQuest(record);
    dispatchQuestDataUpdated();
}

void QuestModel::reset() {
    _questMap.clear();
    _guidedTutorialPlayerId.clear();
    _isInitialized = _hasHideGuides = isRewardFlying = _isGuidanceDue = false;
    guidedQuest = nullptr;
    _untoldRewards.clear();
    _tellRewardsAtMs = 0;
    _openNextQuestAfterTimeInMs = NEVER;
    // Ends a running countdown, so that it cannot unlock the screen or start guidance after the
    // reset.
    _heartbeat->beatPerSecond->remove(this);
    DataQuests::reset();
}

// Changes on the server

void QuestModel::processBackboneUpdate(Json record) {
    if (!_isInitialized) return;
    auto quest = getQuestByProgressableId(record["progressable_id"].text());
    const std::string state = record["state"].text();
    if (state == QuestState::CLOSED) {
        // A closed record for a quest that is not held needs no action and must not create one.
        if (quest) handleFinishedQuest(quest);
        return;
    }
    // With an unchanged state only the data is refreshed, without sounds, guidance or an update
    // signal.
    if (quest && quest->state == state) return quest->set_dynamicData(record);
    if (quest)
        updateQuestData(quest, record);
    else
        quest = handleNewQuest(record);
    // The quest is null here if the app does not know the record's id; the signal then names no
    // quest, as it does after initialize().
    dispatchQuestDataUpdated(quest.get());
}

Ref<TutorialQuest> QuestModel::handleNewQuest(Json record) {
    const auto known = DataQuests::getQuestByQuestKey(record["progressable_id"].text());
    if (!known) return nullptr;
    const auto quest = make<TutorialQuest>(known);
    // The record has to be applied first, because the unread status and the guidance depend on it.
    quest->set_dynamicData(record);
    _status->updateQuestProgressable(*quest);
    _questMap[known->questKey] = quest;
    guideIfNeeded(quest);
    return quest;
}

void QuestModel::updateQuestData(const Ref<TutorialQuest>& quest, Json record) {
    const bool wasRunning = quest->get_isRunning();
    // Taken out first and added again below if satisfied, so a quest is not listed twice.
    std::erase(_untoldRewards, quest);
    quest->set_dynamicData(record);
    if (quest->get_isRunning()) {
        const bool isGuestQuest = getViewStateByQuest(*quest) != ViewStates::QUEST_SCREEN;
        if (!isGuestQuest) _sound->dispatch({SoundNames::QUEST_ACCEPT});
        guideIfNeeded(quest);
    } else if (quest->get_isSatisfied()) {
        _sound->dispatch({SoundNames::QUEST_COMPLETED, {SoundNames::QUEST_REWARD}});
        _untoldRewards.push_back(quest);
        // Only a quest that was running until now has its delay applied. With a delay of 2 seconds
        // at server time 10000, rewards are told from 12000 on; a later time already set for
        // another quest stays.
        const double delay = wasRunning ? quest->staticData->rewardScreenDelayInSeconds : 0;
        _tellRewardsAtMs = std::max(_tellRewardsAtMs, _heartbeat->get_currentServertime() + delay * 1000);
    }
}

void QuestModel::guideIfNeeded(const Ref<TutorialQuest>& quest) {
    if (quest->get_isRunning() && quest->staticData->isGuided && get_isGuidanceEnabledForUser()) guidedQuest = quest;
}

// The first signal has the quest's pop-up let the reward fly, so the quest must still exist then.
void QuestModel::handleFinishedQuest(const Ref<TutorialQuest>& quest) {
    // Suspends a countdown left from an earlier quest until this reward has landed too.
    _openNextQuestAfterTimeInMs = NEVER;
    questSignalMap->dispatch(QuestSignalMap::QUEST_FINISHED_SUCCESSFULLY, *quest);
    _status->markQuestProgressableAsRead(*quest);
    _sound->dispatch({SoundNames::QUEST_REWARD});
    // Removed before the update signal below, so listeners no longer find the quest in the model.
    // The caller's reference keeps the object alive for the remaining steps.
    _questMap.erase(quest->progressableId);
    quest->state = QuestState::CLOSED;
    std::erase(_untoldRewards, quest);
    if (guidedQuest == quest) guidedQuest = nullptr;
    questSignalMap->dispatch(quest->staticData->isGuided && get_isGuidanceEnabledForUser()
                                 ? QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION
                                 : QuestSignalMap::HIDE_REWARD_POPUP_WITHOUT_LOCKING_SCREEN);
    dispatchQuestDataUpdated(quest.get());
    // If no reward was set flying, nothing else would report a landing, so it is reported here.
    // Otherwise the countdown that unlocks the screen would not start.
    if (!isRewardFlying) questSignalMap->dispatch(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, RewardStarter::QUEST);
}

void QuestModel::dispatchQuestDataUpdated(const TutorialQuest* quest) {
    questSignalMap->dispatch(QuestSignalMap::QUEST_DATA_UPDATED, quest);
}

// Rewards

void QuestModel::collectReward(const TutorialQuest& quest) {
    // Remembers the object held at the time of the request, so that a late answer is not matched
    // to a different object with the same id.
    const auto own = getQuestByProgressableId(quest.progressableId);
    _polling->registerForNotification("TutorialQuest");
    give(ApiRequest("ApiProgressable", "progressTo")
             .with("progressable_id", quest.progressableId)
             .with("state", QuestState::CLOSED)
             .provenBy([this, id = quest.progressableId] { return !getQuestByProgressableId(id); })
             .onSuccess(this, [this, own] { onRewardNotCollected(own); })
             .onFailure(this, [this, own](AError& error) {
                 onRewardNotCollected(own);
                 onApiRequestFail(error);
             }));
}

// Says nothing if the answer has closed the quest all the same.
void QuestModel::onRewardNotCollected(const Ref<TutorialQuest>& quest) {
    if (quest && getQuestByProgressableId(quest->progressableId) == quest)
        questSignalMap->dispatch(QuestSignalMap::QUEST_REWARD_NOT_COLLECTED, *quest);
}

void QuestModel::onRewardLanded() {
    isRewardFlying = false;
    // The beat only compares times, so the countdown can be put off by changing this value.
    // handleFinishedQuest() does that by setting it to NEVER.
    _openNextQuestAfterTimeInMs = _heartbeat->get_currentServertime() + NEXT_QUEST_DELAY_MS;
    _heartbeat->beatPerSecond->add(this, &QuestModel::onHeartbeat);
}

void QuestModel::onHeartbeat(double serverTimeMs) {
    if (serverTimeMs <= _openNextQuestAfterTimeInMs) return;
    // Unregistered before the signal goes out, so that each countdown unlocks the screen once.
    _heartbeat->beatPerSecond->remove(this);
    _openNextQuestAfterTimeInMs = NEVER;
    questSignalMap->dispatch(QuestSignalMap::UNLOCK_SCREEN_AFTER_QUEST_ANIMATION);
    startTutorialGuidance();
}

// The guidance

bool QuestModel::announce() {
    // True means that a pop-up was opened or that something is still to come, so nothing else
    // should open now. Due rewards come before the countdown, and guidance comes last.
    if (_heartbeat->get_currentServertime() < _tellRewardsAtMs) return true;
    // The quest stays in the list when its screen opens. onSeen(), an update to a new state or the
    // end of the quest takes it out.
    if (!_untoldRewards.empty()) return openScreen(_untoldRewards.front());
    if (_openNextQuestAfterTimeInMs != NEVER) return true;
    // The exchange uses up the request for guidance, even if guidance turns out to be disabled or
    // finds nothing to show.
    return std::exchange(_isGuidanceDue, false) && get_isGuidanceEnabledForUser() &&
           (startSpecialQuestGuides() || showAutoOpenQuestScreens());
}

// True if it has opened a pop-up.
bool QuestModel::startSpecialQuestGuides() {
    const auto lumber = getQuestByProgressableId(DataQuests::BUILD_LUMBER_MINOR_QUEST);
    const auto storage = getQuestByProgressableId(DataQuests::BUILD_STORAGE_QUEST);
    // The congratulation is due when the lumber quest is gone, the storage quest is there and the
    // flag is still set. The next line then clears the flag, so it shows once; while the lumber
    // quest exists the flag is set again.
    const bool isCongratulationDue = !lumber && storage && _isLastGuidanceInitiated;
    if (lumber || isCongratulationDue) _isLastGuidanceInitiated = bool(lumber);
    if (isCongratulationDue) _navigate->to(ViewStates::TUTORIAL_FINISHED_SCREEN);

    const auto& quest = lumber ? lumber : storage;
    if (quest && quest->get_isSatisfied()) {
        // Behind the congratulation the reward screen is not opened now, but the list lets a later
        // announce() open it.
        _untoldRewards.push_back(quest);
        return isCongratulationDue || openScreen(quest);
    }
    // The lumber quest is guided at each call, the storage quest only together with the
    // congratulation. Guidance is not a pop-up, so it does not change the result.
    if (quest && quest->get_isRunning() && (lumber || isCongratulationDue)) startGuidance(quest);
    return isCongratulationDue;
}

void QuestModel::startGuidance(const Ref<TutorialQuest>& quest) {
    guidedQuest = quest;
    _startGuidance->dispatch();
}

bool QuestModel::showAutoOpenQuestScreens() {
    for (const auto& quest : convertQuestMapToSortedVector()) {
        const bool isToday =
            quest->staticData->questKey != DataQuests::REGISTER_DP_QUEST || DeviceStorageHelper::canShowRegisterQuest();
        if (quest->staticData->autoOpen && isToday) return openScreen(quest);
    }
    return false;
}

void QuestModel::disableTutorialGuidance() {
    DeviceStorageHelper::saveHideGuidesData(_guidedTutorialPlayerId);
    _hasHideGuides = true;
    // The listener from postConstruct() clears guidedQuest in response.
    _guidanceFinished->dispatch();
}

// Pop-ups

std::string_view QuestModel::getViewStateByQuest(const TutorialQuest& quest) {
    if (quest.progressableId == DataQuests::REGISTER_DP_QUEST) return ViewStates::FINISH_REGISTRATION_QUEST_SCREEN;
    if (quest.progressableId == DataQuests::SET_NAME_DP_QUEST) return ViewStates::SET_NAME_QUEST_SCREEN;
    return ViewStates::QUEST_SCREEN;
}

bool QuestModel::openScreen(const Ref<TutorialQuest>& quest) {
    _navigate->to(getViewStateByQuest(*quest), quest);
    return true;
}

void QuestModel::onSeen(const Ref<TutorialQuest>& quest) {
    std::erase(_untoldRewards, quest);
    _status->markQuestProgressableAsRead(*quest);
}

// Looking up quests

Ref<TutorialQuest> QuestModel::getQuestByProgressableId(std::string_view id) const {
    const auto found = _questMap.find(id);
    return found == _questMap.end() ? nullptr : found->second;
}

std::vector<Ref<TutorialQuest>> QuestModel::convertQuestMapToSortedVector() const {
    std::vector<Ref<TutorialQuest>> quests;
    for (const auto& [id, quest] : _questMap) quests.push_back(quest);
    std::ranges::stable_sort(quests, {}, [](const auto& quest) {
        // False sorts before true, so the conditions are negated to put satisfied quests first and
        // guided ones next. A satisfied unguided quest (false, true) comes before a running guided
        // one (true, false); the order index decides the rest.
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
    // If several guided quests are active, the first in the map's key order is returned, not the
    // first of the sorted list.
    for (const auto& [id, quest] : _questMap)
        if (quest->staticData->isGuided && (quest->get_isRunning() || quest->get_isSatisfied())) return quest;
    return nullptr;
}

bool QuestModel::get_isAnyGuidedQuestActive() const { return bool(get_currentlyActiveGuidedQuest()); }

}  // namespace korvadia
