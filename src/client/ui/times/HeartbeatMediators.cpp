/*
 * Connects views to the server's heartbeat, the extended mediator also passing on the time already
 * known.
 */
#include "ui/times/HeartbeatMediators.h"

#include <cmath>

#include "server/time/HeartbeatModel.h"

namespace korvadia {

void HeartbeatTimeLabelMediator::onRegister() { _heartbeat->add(this, &HeartbeatTimeLabelMediator::onHeartbeat); }

void ExtendedHeartbeatMediator::onRegister() {
    HeartbeatTimeLabelMediator::onRegister();
    // NaN: no time is known yet.
    if (const double now = _heartbeatModel->get_currentServertime(); !std::isnan(now)) onHeartbeat(now);
}

}  // namespace korvadia
