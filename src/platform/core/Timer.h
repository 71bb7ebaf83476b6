#pragma once

#include <cstdint>

#include "core/Callable.h"

namespace korvadia {

class Loop;

// Calls back once after a delay, or again and again. A timer can be stopped, changed and started anew; when its owner
// ends, so does the timer.
class Timer {
public:
    Timer() = default;
    template <class T, class Handler>
    Timer(T* listener, Handler handler) : callback(listener, std::move(handler)) {}
    ~Timer() { stop(); }
    Timer(const Timer&) = delete;

    void start(double milliseconds);  // each start counts the full delay
    void repeat(double milliseconds);
    void stop();
    bool isRunning() const { return _loop; }

    Callable<> callback;

private:
    friend class Loop;
    void start(double milliseconds, bool again);

    double _due = 0;
    double _interval = 0;  // 0: once
    std::uint64_t _order = 0;
    Loop* _loop = nullptr;  // while running
};

}  // namespace korvadia
