/*
 * Follows one quest on a pop-up, from its tasks to the flight of its reward. Collecting first
 * passes the resource overflow check; once confirmed, the flights are worked out from the icons'
 * positions and the model is asked for the reward. The quest's successful end sets `_isFinished`
 * and starts the flights, and when they have landed the pop-up closes. The signals are shared by
 * all quests, so the handlers compare the quest or test `_isFinished` before they act.
 */
#include "screens/quests/BaseQuestScreenMediator.h"

#include "messages/ViewStates.h"
#include "models/quests/DataQuests.h"
#include "models/town/CheckResourceOverflow.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "widgets/rewards/RewardTweenFactory.h"

namespace korvadia {

namespace {

using Flights = std::vector<RewardAnimationInitialData>;

// Turns a reward into one flight for each icon that has a position on the screen. A reward of
// another kind, or one without positions, gives an empty list, and then no animation is started.
Flights flightsOf(const QuestReward& reward, const RewardIconPosition& from) {
    using Type = RewardTweenFactory;
    if (const auto* units = dynamic_cast<const UnitReward*>(&reward)) {
        Flights flights;
        // Stops at the shorter of the two lists: three units with two positions give two flights.
        for (std::size_t i = 0; i < std::min(units->units.size(), from.unitPositions.size()); ++i)
            flights.push_back({Type::REWARD_TWEEN_UNITS, from.unitPositions[i], units->units[i]->textureId});
        return flights;
    }
    if (const auto* owner = dynamic_cast<const PowerReward*>(&reward)) {
        if (!owner->power || !from.power) return {};
        const Power& power = *owner->power;
        return {{Type::REWARD_TWEEN_POWER, *from.power,
                 power.get_isSpell() ? power.get_stoneTextureId() : power.get_textureId()}};
    }
    const auto* const owner = dynamic_cast<const ResourceReward*>(&reward);
    if (!owner) return {};
    // `resourceElement` is used without a check, so a `ResourceReward` must have one.
    const ResourcesVo& amounts = *owner->resourceElement;
    // One row for each possible icon. `start` refers to a member of `from`, so the table mustn't
    // outlive that parameter.
    const struct {
        std::string_view reward;
        int amount;
        const char* type;
        const std::optional<Point>& start;
    } icons[]{
        {DataQuests::REWARD_TYPE_RESOURCES, amounts.get_wood(), Type::REWARD_RESOURCE_TWEEN_WOOD, from.wood},
        {DataQuests::REWARD_TYPE_RESOURCES, amounts.get_stone(), Type::REWARD_RESOURCE_TWEEN_STONE, from.stone},
        {DataQuests::REWARD_TYPE_RESOURCES, amounts.get_iron(), Type::REWARD_RESOURCE_TWEEN_IRON, from.iron},
        {DataQuests::REWARD_TYPE_FAVOR, amounts.favor, Type::REWARD_TWEEN_FAVOR, from.favor},
        {DataQuests::REWARD_TYPE_CULTURE, amounts.culturePoints, Type::REWARD_TWEEN_CULTURE, from.culture},
        {DataQuests::REWARD_TYPE_COINS_OF_WAR, amounts.coinsOfWar, Type::REWARD_TWEEN_COINS_OF_WAR, from.coinsOfWar},
        {DataQuests::REWARD_TYPE_COINS_OF_WISDOM, amounts.coinsOfWisdom, Type::REWARD_TWEEN_COINS_OF_WISDOM,
         from.coinsOfWisdom},
    };
    Flights flights;
    // A row counts only if its type matches, its amount is above zero and its icon has a position.
    // A resources reward of 100 wood, 0 stone and 50 iron, with all positions known, gives two
    // flights, for wood and iron.
    for (const auto& icon : icons)
        if (icon.reward == reward.type && icon.amount > 0 && icon.start)
            flights.push_back({icon.type, *icon.start, ""});
    return flights;
}

bool isReward(const TutorialQuest& quest, std::string_view type) { return quest.reward && quest.reward->type == type; }

}  // namespace

void BaseQuestScreenMediator::preRegister() { _watcher.emplace(screen()); }

void BaseQuestScreenMediator::onRegister() {
    _quest = screen().get_quest();
    // Without a quest nothing is connected, so the handlers added in `followQuest` can rely on
    // `_quest`.
    if (_quest) followQuest();
}

void BaseQuestScreenMediator::followQuest() {
    using Told = QuestSignalMap;
    auto& signals = *questModel->questSignalMap;
    screen().collectRewardSignal.add(this, &BaseQuestScreenMediator::onCollectReward);
    screen().closeUISignal.add(this, &BaseQuestScreenMediator::onCloseScreen);
    signals.add(Told::QUEST_DATA_UPDATED, this, [this](const TutorialQuest* changed) { onQuestUpdated(changed); });
    signals.add(Told::LOCK_SCREEN_FOR_QUEST_ANIMATION, this, &BaseQuestScreenMediator::onQuestClosed);
    signals.add(Told::HIDE_REWARD_POPUP_WITHOUT_LOCKING_SCREEN, this, &BaseQuestScreenMediator::onQuestClosed);
    signals.add(Told::QUEST_FINISHED_SUCCESSFULLY, this, &BaseQuestScreenMediator::onQuestFinishedSuccessfully);
    signals.add(Told::QUEST_REWARD_NOT_COLLECTED, this, &BaseQuestScreenMediator::onRewardNotCollected);
    // Reward flights can have other starters, and only the landing of a quest's reward concerns
    // this pop-up.
    signals.add(Told::QUEST_REWARD_TWEEN_FINISHED, this, [this](RewardStarter starter) {
        if (starter == RewardStarter::QUEST) onRewardLanded();
    });
    questModel->onSeen(_quest);
}

void BaseQuestScreenMediator::onRemove() {
    _watcher.reset();
    stopListening();
}

// When the tasks are done, the reward takes their place.
void BaseQuestScreenMediator::onQuestUpdated(const TutorialQuest* changed) {
    // Compares the address, so only an update of this very quest counts. After the end, updates
    // are ignored.
    if (changed != _quest.get() || !_quest->get_isSatisfied() || _isFinished) return;
    screen().invalidate(Control::DATA);
    Stage::current().pageTurned();
    questModel->onSeen(_quest);
}

void BaseQuestScreenMediator::onCloseScreen() {
    close();
    // The guidance is started only for a quest that is still running when its pop-up is closed.
    if (_quest->get_isRunning()) _startGuidance->dispatch();
}

// Collecting the reward

void BaseQuestScreenMediator::onCollectReward(const Ref<TutorialQuest>& quest) {
    // Collecting goes on in the callback. A quest without a reward passes null instead of
    // resources.
    _checkResourceOverflow->dispatch(
        make<CheckResourceOverflowData>(quest->reward ? quest->reward->get_resources() : nullptr,
                                        Callable<>(this, &BaseQuestScreenMediator::onCollectRewardConfirmed, quest)));
}

void BaseQuestScreenMediator::onCollectRewardConfirmed(const Ref<TutorialQuest>& quest) {
    // The confirmation comes later than the tap, and the quest may have ended in the meantime.
    if (_isFinished) return;
    // The positions are read before the screen is flattened and kept until the quest's end is
    // reported.
    _animations = quest->reward ? flightsOf(*quest->reward, screen().get_iconPositions()) : Flights();
    screen().flatten();
    if (isReward(*quest, DataQuests::REWARD_TYPE_RESOURCES))
        questModel->questSignalMap->dispatch(QuestSignalMap::LOCK_RESOURCES_FOR_QUEST_ANIMATION);
    questModel->collectReward(*quest);
}

// `_animations` is kept, as the quest's end may still come: the server may have closed the quest although the answer
// failed.
void BaseQuestScreenMediator::onRewardNotCollected(const TutorialQuest& quest) {
    // Undoes the flattening done on confirmation, so that the player can try again.
    if (&quest == _quest.get()) screen().unflatten();
}

// The end

void BaseQuestScreenMediator::onQuestFinishedSuccessfully(const TutorialQuest& quest) {
    if (&quest != _quest.get()) return;
    // Set before the return below, so that a quest without flights counts as finished too.
    _isFinished = true;
    screen().set_touchable(false);
    if (_animations.empty()) return;
    // Set before the dispatch, so that it already holds when the animation begins.
    questModel->isRewardFlying = true;
    if (isReward(quest, DataQuests::REWARD_TYPE_RESOURCES))
        questModel->questSignalMap->dispatch(QuestSignalMap::LOCK_RESOURCES_FOR_QUEST_ANIMATION);
    _animation->dispatch(_animations, RewardStarter::QUEST);
}

void BaseQuestScreenMediator::onQuestClosed() {
    // These signals don't say which quest they mean, so only a pop-up whose own quest has finished
    // fades out.
    if (!_isFinished) return;
    const auto fade = make<Tween>(&screen(), 0.3);
    // The fade waits 0.3 and then takes 0.3, so the screen is fully transparent after 0.6.
    fade->fade(0)->delay = 0.3;
    Stage::current().clock().add(fade);
}

// Closes the pop-up. While another pop-up is moving, `close` has no effect, so it is called again when all pop-ups
// rest.
void BaseQuestScreenMediator::onRewardLanded() {
    if (!_isFinished) return;
    // Added before the first attempt, so that a rest signalled during `close` isn't missed.
    _popUpsRest->add(this, &BaseQuestScreenMediator::close);
    close();
}

void BaseQuestScreenMediator::close() { navSignal->to(ViewStates::CLOSE_POP_UP_SCREEN); }

}  // namespace korvadia
