#pragma once

#include <limits>
#include <string>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class HeartbeatModel;
class PersistentStorageEventHelper;

// An info page about an event. It has a time of its own, and is shown once within that time.
class BaseInfoPage : public Listener, public Counted {
public:
    void setHappeningTime(double startAtMs, double durationMs) {
        _startsAtMs = startAtMs;
        _endsAtMs = startAtMs + durationMs;
    }
    bool announce();  // shows the page if it is due; call it after time, type and skin are set

    std::string type;
    std::string skin;  // the page's own skin, or else that of the event that ran at the login

protected:
    virtual bool isPlayerEligibleForHappening() const = 0;
    // the key under which the device stores the end of the page that was shown last
    virtual std::string getUniqueStorageId() const = 0;
    virtual void showInfoPage() = 0;

private:
    double _startsAtMs = std::numeric_limits<double>::quiet_NaN(), _endsAtMs = _startsAtMs;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PersistentStorageEventHelper> _seen;
};

}  // namespace korvadia
