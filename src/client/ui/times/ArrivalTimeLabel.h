/*
 * Adds a duration to the latest server time and shows the resulting date, which moves on with each
 * heartbeat.
 */
#pragma once

#include "foundation/dates/DateUtils.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/times/DurationLabel.h"

namespace korvadia {

// Shows when something would arrive if it set out now.
class ArrivalTimeLabel : public DurationLabel, public IHeartbeatClient {
public:
    using DurationLabel::DurationLabel;

    void onHeartbeat(double serverTimeMs) override {
        _serverTimeMs = serverTimeMs;
        updateDurationLabel();
    }

protected:
    void updateDurationLabel() override {
        // Before the first heartbeat there is no time to add to, so the text stays as it is.
        if (std::isnan(_serverTimeMs)) return;
        set_text("~ " + DateUtils::getColloquialDateWithServerTime({_serverTimeMs + _duration * 1000.0}, true));
    }

private:
    double _serverTimeMs = NOT_SET;
};

}  // namespace korvadia
