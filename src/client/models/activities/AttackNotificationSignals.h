#pragma once

#include "core/SignalMap.h"

namespace korvadia {

// Whether attacks are coming. One of the two is told with every list of commands.
class AttackNotificationSignals : public ASignalMap {
public:
    static constexpr EventId<> SHOW{"com.dravenholt.korvadia.signal.AttackNotificationSignals.SHOW"};
    static constexpr EventId<> HIDE{"com.dravenholt.korvadia.signal.AttackNotificationSignals.HIDE"};
};

}  // namespace korvadia
