#pragma once

#include <algorithm>
#include <utility>

#include "core/Timer.h"

namespace korvadia {

// The pauses between tries while a server is slow or can't be reached. They double from 1 to 30 seconds.
class DoublingPause {
public:
    template <class T, class Handler>
    DoublingPause(T* listener, Handler askAgain) : _timer(listener, std::move(askAgain)) {}

    // Call this after each try in vain. `askAgain` is called when the pause is over.
    void start() {
        if (!_timer.isRunning()) _timer.start(std::exchange(_next, std::min(2 * _next, LONGEST)));
    }
    // for when the next try was made without waiting for the pause's end
    void stop() { _timer.stop(); }
    // For when another try has become promising: the pause ends after the shortest time at the latest.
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
