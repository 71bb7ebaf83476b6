#pragma once

#include "core/Signal.h"

namespace korvadia {

// The server's time in ms, each second while the player is in a world.
class HeartbeatSignal : public Signal<double> {};
// The same, when a minute has begun.
class HeartbeatByMinuteSignal : public Signal<double> {};
// A day has begun on the server, one minute ago.
class LocalMidnightSignal : public Signal<> {};

// Is told the server's time while it is on the screen.
class IHeartbeatClient {
public:
    virtual ~IHeartbeatClient() = default;
    virtual void onHeartbeat(double serverTimeMs) = 0;
};

}  // namespace korvadia
