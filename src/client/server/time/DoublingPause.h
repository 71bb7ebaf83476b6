#pragma once

#include <algorithm>
#include <utility>

#include "core/Timer.h"

namespace korvadia {

// For asking again while a slow server still lists what is over: the pauses double from 1 to 30 seconds.
class DoublingPause {
public:
    template <class T, class Handler>
    DoublingPause(T* listener, Handler askAgain) : _timer(listener, std::move(askAgain)) {}

    // After each answer that still lists it.
    void start() {
        if (!_timer.isRunning()) _timer.start(std::exchange(_next, std::min(2 * _next, LONGEST)));
    }
    void stop() { _timer.stop(); }  // when something else has asked: the next pause is as long as it would have been
    // When another try is worth it: no more than the shortest pause is left.
    void shorten() {
        if (!_timer.isRunning() || _next <= 2 * SHORTEST) return void(_next = SHORTEST);
        reset();
        start();
    }
    void reset() {
        stop();
        _next = SHORTEST;
    }

private:
    static constexpr int SHORTEST = 1000, LONGEST = 30'000;

    Timer _timer;
    int _next = SHORTEST;
};

}  // namespace korvadia
