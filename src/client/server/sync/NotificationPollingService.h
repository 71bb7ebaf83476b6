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

// When to ask for one subject: soon, then ever more rarely, five times in all.
class IntervalPoller {
public:
    explicit IntervalPoller(double currentTimeMs) : _nextPollTime(currentTimeMs + POLLING_DELAYS_MS[0]) {}
    bool isPollDue(double currentTimeMs);  // each poll is due once

private:
    static constexpr double POLLING_DELAYS_MS[] = {100, 500, 1500, 2500, 3000};
    unsigned _step = 0;
    double _nextPollTime;
};

// Changes come only with answers. Whoever knows that one is about to happen registers its subject here, and the server
// is asked until it has reported it.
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
