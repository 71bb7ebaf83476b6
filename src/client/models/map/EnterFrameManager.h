#pragma once

#include "core/Callable.h"
#include "stage/Animation.h"

namespace korvadia {

// Calls back at the next tick of the stage, then at every so many. These are brisk while it runs: somebody is waiting.
class EnterFrameManager : public Animated, public Listener {
public:
    EnterFrameManager(int step, Callable<> callback) : _step(step), _callback(std::move(callback)) {}

    void start();
    void stop();

    void advance(double) override {}
    bool isBrisk() const override { return true; }
    bool isFinished() const override { return !_callback; }

private:
    void onTick();

    const int _step;
    int _ticks = 0;
    Callable<> _callback;
};

}  // namespace korvadia
