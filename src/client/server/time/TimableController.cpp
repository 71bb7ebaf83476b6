/*
 * Keeps awaited end times in a map by type and id, and compares them with the server's time at
 * each heartbeat. A time that has come is passed to the polling service by its type and leaves the
 * map, so it is reported once.
 */
#include "server/time/TimableController.h"

#include <stdexcept>

#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

TimableController::Key TimableController::keyOf(const ITimable& timable) {
    return {std::string(timable.get_notificationType()), timable.get_timableId()};
}

void TimableController::addTimable(const ITimable& timable) {
    if (timable.get_timableId() < 0) throw std::logic_error("Timables must have an id >= 0");
    await(timable.get_notificationType(), timable.get_timableId(), timable.get_timestampInMs());
}

void TimableController::await(std::string_view notificationType, int id, double timestampInMs) {
    _endTimes[{std::string(notificationType), id}] = timestampInMs;
    _heartbeat->add(this, &TimableController::onHeartbeat);
}

void TimableController::removeTimable(const ITimable& timable) {
    if (timable.get_timableId() < 1) throw std::logic_error("Can only remove timables with id > 0");
    _endTimes.erase(keyOf(timable));
}

void TimableController::reset() {
    _endTimes.clear();
    _heartbeat->remove(this, &TimableController::onHeartbeat);
}

void TimableController::onHeartbeat(double currentTimeMs) {
    // Removing a timable leaves the listener in place. The next beat finds the map empty and ends
    // the listening, and a later await() adds it again.
    if (_endTimes.empty()) return _heartbeat->remove(this, &TimableController::onHeartbeat);
    std::erase_if(_endTimes, [&](const auto& timable) {
        const auto& [key, endTime] = timable;
        // An end at 5000 is due at a beat of 5000, but not at 4999.
        const bool isDue = endTime <= currentTimeMs;
        if (isDue) _polling->registerForNotification(key.first);
        return isDue;
    });
}

}  // namespace korvadia
