#pragma once

#include "core/Signal.h"

namespace korvadia {

// Carries the server's time in ms, each second while the player is in a world.
class HeartbeatSignal : public Signal<double> {};
// Carries the server's time in ms when a minute has begun.
class HeartbeatByMinuteSignal : public Signal<double> {};
// Is raised one minute after a day has begun on the server.
class LocalMidnightSignal : public Signal<> {};

// A view that is told the server's time while it is on the screen.
class IHeartbeatClient {
public:
    virtual ~IHeartbeatClient() = default;
    virtual void onHeartbeat(double serverTimeMs) = 0;
};

}  // namespace korvadia
