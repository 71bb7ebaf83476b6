#pragma once

#include <map>
#include <string>
#include <utility>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class HeartbeatSignal;
class NotificationPollingService;

// A record that ends at a known moment: an order, a trade, a celebration.
class ITimable {
public:
    virtual ~ITimable() = default;
    virtual double get_timestampInMs() const = 0;  // server time
    virtual int get_timableId() const = 0;
    virtual std::string_view get_notificationType() const = 0;  // the subject under which the server reports the end
};

// Asks the server for news as soon as a record's time has come. A record with the same type and id replaces the one
// before.
class TimableController : public Listener {
public:
    void addTimable(const ITimable& timable);
    void removeTimable(const ITimable& timable);
    void await(std::string_view notificationType, int id, double timestampInMs);  // for something that is no record

    void reset();

private:
    void onHeartbeat(double currentTimeMs);

    using Key = std::pair<std::string, int>;
    static Key keyOf(const ITimable& timable);

    Inject<HeartbeatSignal> _heartbeat;
    Inject<NotificationPollingService> _polling;
    std::map<Key, double> _endTimes;
};

}  // namespace korvadia
