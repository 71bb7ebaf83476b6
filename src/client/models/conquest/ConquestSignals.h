#pragma once

#include "core/SignalMap.h"

namespace korvadia {

// The server has told of a takeover, or of its end.
class TakeOverUpdateSingal : public Signal<> {};

// Whether one of the player's towns is being conquered. Both repeat, and neither is told at the login.
class ConquestNotificationSignals : public ASignalMap {
public:
    static constexpr EventId<> SHOW{"com.dravenholt.korvadia.signal.ConquestNotificationSignals.SHOW"};
    static constexpr EventId<> HIDE{"com.dravenholt.korvadia.signal.ConquestNotificationSignals.HIDE"};
};

}  // namespace korvadia
