#pragma once

#include "core/SignalMap.h"

namespace korvadia {

// Whether the player is under attack. Each new list of commands raises one of the two.
class AttackNotificationSignals : public ASignalMap {
public:
    static constexpr EventId<> SHOW{"com.dravenholt.korvadia.signal.AttackNotificationSignals.SHOW"};
    static constexpr EventId<> HIDE{"com.dravenholt.korvadia.signal.AttackNotificationSignals.HIDE"};
};

}  // namespace korvadia
