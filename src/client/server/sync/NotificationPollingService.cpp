#include "server/sync/NotificationPollingService.h"

#include <algorithm>
#include <iterator>
#include <limits>

#include "core/JsonValue.h"
#include "server/sync/BackboneParser.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

namespace {

// The subject from which a record was deleted; empty if the notification is no deletion.
std::string deletedSubject(Json record) {
    const std::string parameters = record["param_str"].text();
    if (parameters.find(BackboneParser::DELETE_MODEL) == parameters.npos) return {};
    try {
        return JsonValue::parse(parameters)[BackboneParser::DELETE_MODEL]["deleted_class_type"].text();
    } catch (const JsonError&) {
        return {};  // the error is reported when the notification is applied
    }
}

}  // namespace

bool IntervalPoller::isPollDue(double currentTimeMs) {
    if (_nextPollTime > currentTimeMs) return false;
    ++_step;
    _nextPollTime = _step < std::size(POLLING_DELAYS_MS) ? currentTimeMs + POLLING_DELAYS_MS[_step]
                                                         : std::numeric_limits<double>::infinity();
    return true;
}

void NotificationPollingService::reset() {
    _pollers.clear();
    _heartbeat->beatPerSecond->remove(this, &NotificationPollingService::onHeartbeat);
}

void NotificationPollingService::registerForNotification(std::string_view notificationType) {
    _pollers.insert_or_assign(std::string(notificationType), IntervalPoller(_heartbeat->get_currentServertime()));
    _heartbeat->beatPerSecond->add(this, &NotificationPollingService::onHeartbeat);
}

void NotificationPollingService::clearNotification(std::string_view notificationType) {
    if (const auto found = _pollers.find(notificationType); found != _pollers.end()) _pollers.erase(found);
    if (_pollers.empty()) reset();
}

void NotificationPollingService::updateNotificationArrivalStatus(Json notifications) {
    if (_pollers.empty()) return;
    for (const Json record : notifications.items()) {
        if (record["type"].text() != BackboneParser::NOTIFICATION_TYPE_BACKBONE) continue;
        clearNotification(record["subject"].text());
        clearNotification(deletedSubject(record));
        if (_pollers.empty()) return;
    }
}

// One request brings the news of all subjects. So `any_of` counts a poll only for the first subject that is due, and
// the others stay due for the next beats.
void NotificationPollingService::onHeartbeat(double currentTimeMs) {
    const auto isDue = [&](auto& poller) { return poller.second.isPollDue(currentTimeMs); };
    if (std::any_of(_pollers.begin(), _pollers.end(), isDue)) _doDummyFetch->dispatch();
}

}  // namespace korvadia
