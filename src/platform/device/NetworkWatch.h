#pragma once

#include <string>
#include <vector>

#include "core/Callable.h"
#include "device/Sleeper.h"

namespace korvadia {

// Tells when the machine's connections change.
class NetworkWatch : public Listener, Awaited {
public:
    NetworkWatch(Loop& loop, Sleeper& sleeper, Signal<>& changed);
    ~NetworkWatch() override;

    // The names and addresses of the connections that carry data, without the machine's loopback.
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
