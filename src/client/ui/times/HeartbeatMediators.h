#pragma once

#include "core/Mediator.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

class HeartbeatModel;

// Tells its view the server's time at every beat:
//     wiring.mediator<ArrivalTimeLabel, HeartbeatTimeLabelMediator, IHeartbeatClient>();
class HeartbeatTimeLabelMediator : public Mediator {
public:
    void onRegister() override;

protected:
    void onHeartbeat(double serverTimeMs) { _view->onHeartbeat(serverTimeMs); }

private:
    Inject<IHeartbeatClient> _view;
    Inject<HeartbeatSignal> _heartbeat;
};

// The same, and at once when the view is shown.
class ExtendedHeartbeatMediator : public HeartbeatTimeLabelMediator {
public:
    void onRegister() override;

private:
    Inject<HeartbeatModel> _heartbeatModel;
};

}  // namespace korvadia
