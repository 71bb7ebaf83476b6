#pragma once

#include "core/SignalMap.h"

namespace korvadia {

// ConquestModel has loaded a siege, or one of its requests has failed.
class ConquestDataSignal : public ASignalMap {
public:
    static constexpr EventId<> DATA_LOAD_SUCCESS{"com.dravenholt.korvadia.signal.conquest.DATA_LOAD_SUCCESS"};
    static constexpr EventId<> DATA_LOAD_FAILED{"com.dravenholt.korvadia.signal.conquest.DATA_LOAD_FAILED"};
};

// The server has reported the beginning or the end of a takeover.
class TakeOverUpdateSingal : public Signal<> {};

// Whether one of the player's towns is being conquered. The same signal can come several times, and none comes at the
// login.
class ConquestNotificationSignals : public ASignalMap {
public:
    static constexpr EventId<> SHOW{"com.dravenholt.korvadia.signal.ConquestNotificationSignals.SHOW"};
    static constexpr EventId<> HIDE{"com.dravenholt.korvadia.signal.ConquestNotificationSignals.HIDE"};
};

}  // namespace korvadia
