#pragma once

#include "core/Inject.h"
#include "server/time/EndWatch.h"

namespace korvadia {

class HeartbeatModel;
class RemoteNotificationModel;

// Asks for the news while something on a screen has ended that only they take away or change.
class OverdueNews : public Listener {
public:
    void start(std::function<bool(double serverTimeMs)> areDue);  // looks now, and at every beat

private:
    bool areDue() const;
    void fetch(Callable<> onEnd);

    std::function<bool(double serverTimeMs)> _areDue;
    Inject<HeartbeatModel> _heartbeat;
    Inject<RemoteNotificationModel> _notifications;
    EndWatch _ends{[this] { return areDue(); }, [this](Callable<> onEnd) { fetch(std::move(onEnd)); }};
};

}  // namespace korvadia
