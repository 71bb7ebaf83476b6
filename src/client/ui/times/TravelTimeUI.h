#pragma once

#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"

namespace korvadia {

// Shows how long a march takes, and when it would arrive if it set out now.
class TravelTimeUI : public LayoutGroup, public IHeartbeatClient {
public:
    TravelTimeUI();

    void set_travelTimeSecs(double seconds);  // 0: no units are chosen
    void onHeartbeat(double serverTimeMs) override;

private:
    Label* addHalf(const std::string& title, bool isLeft);
    void updateTexts();

    double _travelTimeSecs = 0, _serverTimeMs = NOT_SET;
    Label *_travelText, *_arrivalText;
};

}  // namespace korvadia
