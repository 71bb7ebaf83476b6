#pragma once

#include <limits>
#include <string>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class HeartbeatModel;
class PersistentStorageEventHelper;

// A page of an event that has a time of its own, and shows itself once within it.
class BaseInfoPage : public Listener, public Counted {
public:
    void setHappeningTime(double startAtMs, double durationMs) {
        _startsAtMs = startAtMs;
        _endsAtMs = startAtMs + durationMs;
    }
    bool announce();  // once it has its time, type and skin; false: it is not due

    std::string type;
    std::string skin;  // its own, or else that of the event that ran at the login

protected:
    virtual bool isPlayerEligibleForHappening() const = 0;
    virtual std::string getUniqueStorageId() const = 0;  // under it the device keeps the end of the last one shown
    virtual void showInfoPage() = 0;

private:
    double _startsAtMs = std::numeric_limits<double>::quiet_NaN(), _endsAtMs = _startsAtMs;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PersistentStorageEventHelper> _seen;
};

}  // namespace korvadia
