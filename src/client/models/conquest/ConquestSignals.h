#pragma once

#include "core/SignalMap.h"

namespace korvadia {

// A load of ConquestModel has brought its record, or any of its requests has failed.
class ConquestDataSignal : public ASignalMap {
public:
    static constexpr EventId<> DATA_LOAD_SUCCESS{"com.dravenholt.korvadia.signal.conquest.DATA_LOAD_SUCCESS"};
    static constexpr EventId<> DATA_LOAD_FAILED{"com.dravenholt.korvadia.signal.conquest.DATA_LOAD_FAILED"};
};

// The server has told of a takeover, or of its end.
class TakeOverUpdateSingal : public Signal<> {};

// Whether one of the player's towns is being conquered. Both repeat, and neither is told at the login.
class ConquestNotificationSignals : public ASignalMap {
public:
    static constexpr EventId<> SHOW{"com.dravenholt.korvadia.signal.ConquestNotificationSignals.SHOW"};
    static constexpr EventId<> HIDE{"com.dravenholt.korvadia.signal.ConquestNotificationSignals.HIDE"};
};

}  // namespace korvadia
