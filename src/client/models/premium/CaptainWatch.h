#pragma once

#include <functional>

#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

// Tells a page that the captain's time has ended, some seconds later, as the server may extend it by itself.
class CaptainWatch : public Listener {
public:
    void start(std::function<void()> onEnd) {
        _seconds = hasCaptain() ? 0 : PATIENCE;
        _heartbeat->add(this, [this, onEnd = std::move(onEnd)] {
            _seconds = hasCaptain() ? 0 : _seconds + 1;
            if (_seconds == PATIENCE) onEnd();
        });
    }
    bool hasCaptain() const { return _advisors->isAdvisorCurrentlyActive(DataAdvisor::TYPE_CAPTAIN); }

private:
    static constexpr int PATIENCE = 10;

    int _seconds = 0;  // without the captain
    Inject<HeartbeatSignal> _heartbeat;
    Inject<PremiumFeaturesModel> _advisors;
};

}  // namespace korvadia
