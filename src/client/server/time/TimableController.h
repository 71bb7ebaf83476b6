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
    virtual std::string_view get_notificationType() const = 0;  // the subject that reports its end
};

// Asks the server for news as soon as a record's time has come. There is one for each id of a kind: another takes its
// place.
class TimableController : public Listener {
public:
    void addTimable(const ITimable& timable);
    void removeTimable(const ITimable& timable);
    void await(std::string_view notificationType, int id, double timestampInMs);  // of what is no record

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
