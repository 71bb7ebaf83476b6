#pragma once

#include "ui/Kit.h"
#include "ui/times/ServertimeLabel.h"

namespace korvadia {

class ArrivalTimeLabel;

// Shows how long a way takes, when somebody would arrive who set out now, and perhaps the server's clock.
class TravelTimes : public LayoutGroup, public IHeartbeatClient {
public:
    explicit TravelTimes(bool hasClock = true);

    void set_duration(int seconds);
    void onHeartbeat(double serverTimeMs) override;

private:
    DurationLabel* _duration;
    ArrivalTimeLabel* _arrival;
    ServertimeLabel* _clock;
};

}  // namespace korvadia
