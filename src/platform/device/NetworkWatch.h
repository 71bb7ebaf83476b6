#pragma once

#include "core/Callable.h"
#include "device/DeviceProfile.h"
#include "device/Sleeper.h"

namespace korvadia {

// Tells when the machine's connections change.
class NetworkWatch : public Listener, Awaited {
public:
    NetworkWatch(Loop& loop, Sleeper& sleeper, Signal<>& changed);
    ~NetworkWatch() override;

    // Those that carry data, other than the machine's own loop.
    static std::vector<std::string> connections();

private:
    bool take() override;
    int descriptor() const override { return _socket; }
    void report();

    Loop& _loop;
    Sleeper& _sleeper;
    Signal<>& _changed;
    std::vector<std::string> _connections;
    int _socket;
};

}  // namespace korvadia
