#pragma once

#include <map>
#include <string>

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

class HeartbeatModel;

// Asks the server for news.
class DoDummyFetchSignal : public Signal<> {};
class TriggerFetchNotificationSignal : public Signal<> {};
class TradeScreenTradeArrivedSignal : public Signal<> {};

// Says when to ask for news of one subject: five times, at growing intervals.
class IntervalPoller {
public:
    explicit IntervalPoller(double currentTimeMs) : _nextPollTime(currentTimeMs + POLLING_DELAYS_MS[0]) {}
    bool isPollDue(double currentTimeMs);  // true once for each of the five times

private:
    static constexpr double POLLING_DELAYS_MS[] = {100, 500, 1500, 2500, 3000};
    unsigned _step = 0;
    double _nextPollTime;
};

// The server reports changes only in its answers. Code that expects a change soon registers the change's subject here,
// and the server is asked until it has reported that subject, but only a few times.
class NotificationPollingService : public Listener {
public:
    void registerForNotification(std::string_view notificationType);
    void clearNotification(std::string_view notificationType);
    void updateNotificationArrivalStatus(Json notifications);

    void reset();

private:
    void onHeartbeat(double currentTimeMs);

    Inject<DoDummyFetchSignal> _doDummyFetch;
    Inject<HeartbeatModel> _heartbeat;
    std::map<std::string, IntervalPoller, std::less<>> _pollers;
};

}  // namespace korvadia
