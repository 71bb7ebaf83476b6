/*
 * Stores the latest commands of each town and follows those of the active one. An answer from the
 * server is parsed, cleared of finished commands and filed by town; for the active town it also
 * sets the arrival timer, the repeated requests for news and the attack signal. When the timer
 * fires, the model reports the arrival and asks for news, and the next answer starts the cycle
 * again. Server time is in milliseconds, finishAt in seconds.
 */
#include "models/activities/CommandsMenuBubbleModel.h"

#include <algorithm>

#include "foundation/dates/TimerUtils.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/AttackNotificationSignals.h"
#include "models/activities/CommandFactory.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

CommandsMenuBubbleModel::CommandsMenuBubbleModel() = default;
CommandsMenuBubbleModel::~CommandsMenuBubbleModel() = default;

// The timer and the pauses must stop together with the loss of _activities, as
// onCommandsTimerComplete() and watchNews() read it without a null check.
void CommandsMenuBubbleModel::reset() {
    _activities = nullptr;
    _activityMap.clear();
    _timer.stop();
    _news.reset();
    _outOfStep.reset();
}

void CommandsMenuBubbleModel::forceUpdate() {
    _outOfStep.reset();  // the pauses may have grown for another town
    ask();
}

void CommandsMenuBubbleModel::ask() {
    apiService->doApiCall(ApiRequest("ApiCommandsMenuBubble", "forceUpdate").withMethod("GET").inBackground());
}

void CommandsMenuBubbleModel::update(Json bubble) {
    // An answer that isn't synced is not stored; the earlier commands stay while _outOfStep asks
    // again.
    if (!bubble["synced"].flag()) return _outOfStep.start();
    if (_session->activeTownId == 0) return;
    // A nonzero answeredTownId takes precedence, so an answer for another town is filed under that
    // town and leaves the active one's commands alone.
    update(bubble, _session->answeredTownId != 0 ? _session->answeredTownId : _session->activeTownId);
}

void CommandsMenuBubbleModel::update(Json bubble, int townId) {
    const auto activities = make<ActivitiesVO>();
    activities->commands = CommandFactory::parseCommandList(bubble);
    activities->attackCommandsCount = bubble["attack_commands_count"].integer();
    activities->incomingAttacksTotal = bubble["incoming_attacks_total"].integer();
    const double now = _heartbeat->get_currentServertime();
    // Must run before the timer is set, so that the first entry isn't already over. With finishAt
    // 100 and a server time of 100500, 100000 < 100500 holds and the command goes; one that ends
    // at exactly this moment stays.
    std::erase_if(activities->commands, [now](auto& command) { return command->finishAt * 1000 < now; });
    _activityMap[townId] = activities;
    if (townId != _session->activeTownId) return;

    _outOfStep.reset();
    // Must be set before the calls below, as they read the commands and the attack total from it.
    _activities = activities;
    updateCommandsTimer();
    watchNews();
    _attacks->dispatch(get_incomingAttacks() > 0 ? AttackNotificationSignals::SHOW : AttackNotificationSignals::HIDE);
    _signals->dispatch(ActivitiesSignalMap::ON_TOWN_ACTIVITIES_MOVEMENTS_UPDATED, activities);
}

void CommandsMenuBubbleModel::updateCommandsTimer() {
    if (_activities->commands.empty()) return _timer.stop();
    // The list is sorted, so its first entry is the next to arrive. With finishAt 100 and a server
    // time of 97000, the delay is 3000, and the timer gets 4500 with the additional time.
    const double delay = _activities->commands.front()->finishAt * 1000 - _heartbeat->get_currentServertime();
    _timer.start(TimerUtils::getBoundsCheckedDelay(delay + ADDITIONAL_DELAY_TIME));
}

// Asks for news again if a command is over and still listed, as the news of its arrival were lost. Attacks on other
// towns are only counted, not listed, so no time tells when they are over: while there are any, the model keeps asking.
void CommandsMenuBubbleModel::watchNews() {
    const auto& commands = _activities->commands;
    const bool isOneOver = !commands.empty() && commands.front()->finishAt * 1000 < _heartbeat->get_currentServertime();
    const auto listed = std::ranges::count_if(commands, [](auto& command) { return command->isIncomingAttack; });
    // A total of 3 with 1 attack listed means that 2 are aimed at other towns, so the requests go
    // on. When the numbers match and nothing is over, they stop.
    isOneOver || get_incomingAttacks() > listed ? _news.start() : _news.reset();
}

void CommandsMenuBubbleModel::askForNews() {
    _doDummyFetch->dispatch();
    watchNews();
}

void CommandsMenuBubbleModel::onCommandsTimerComplete() {
    // The list can't be empty, as updateCommandsTimer() stops the timer for an empty one. Holding
    // the command keeps its id alive even if a listener causes the list to be replaced.
    const auto arrived = _activities->commands.front();
    _signals->dispatch(ActivitiesSignalMap::ON_COMMAND_COMPLETED, arrived->id);
    askForNews();
}

int CommandsMenuBubbleModel::get_incomingAttacks() const { return _activities ? _activities->incomingAttacksTotal : 0; }

bool CommandsMenuBubbleModel::get_hasRunningAttackOnAttackSpot() const {
    return _activities &&
           std::ranges::any_of(_activities->commands, [](auto& command) { return command->isAttackOnAttackSpot; });
}

Ref<ActivitiesVO> CommandsMenuBubbleModel::getCommandsForTownById(int townId) const {
    const auto found = _activityMap.find(townId);
    // Null means that no answer for this town has been stored, unlike an empty list of commands.
    return found == _activityMap.end() ? nullptr : found->second;
}

}  // namespace korvadia
