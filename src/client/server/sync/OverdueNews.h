#pragma once

#include "core/Inject.h"
#include "server/time/EndWatch.h"

namespace korvadia {

class HeartbeatModel;
class RemoteNotificationModel;

// Asks the server for news while a screen shows something that has ended and that only the news remove or change.
class OverdueNews : public Listener {
public:
    void start(std::function<bool(double serverTimeMs)> areDue);  // asks `areDue` now, and then each second

private:
    bool areDue() const;
    void fetch(Callable<> onEnd);

    std::function<bool(double serverTimeMs)> _areDue;
    Inject<HeartbeatModel> _heartbeat;
    Inject<RemoteNotificationModel> _notifications;
    EndWatch _ends{[this] { return areDue(); }, [this](Callable<> onEnd) { fetch(std::move(onEnd)); }};
};

}  // namespace korvadia
