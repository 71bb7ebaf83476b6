/*
 * Writes the time of each beat into the value of a DurationLabel, below a fixed title.
 */
#pragma once

#include "foundation/dates/DateUtils.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/times/DurationLabel.h"

namespace korvadia {

// The server's clock.
class ServertimeLabel : public DurationLabel, public IHeartbeatClient {
public:
    ServertimeLabel() : DurationLabel(_gettext("Server time")) {}

    void onHeartbeat(double serverTimeMs) override { set_text(DateUtils::getLocalizedTime({serverTimeMs})); }

protected:
    // Empty, so that set_duration() can't overwrite the clock.
    void updateDurationLabel() override {}
};

}  // namespace korvadia
