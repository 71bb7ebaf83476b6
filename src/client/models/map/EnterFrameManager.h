#pragma once

#include "core/Callable.h"
#include "stage/Animation.h"

namespace korvadia {

// Calls back at the stage's next frame, and then at every `step`th. While it runs, the stage makes as many frames as
// for a motion, as the player is waiting.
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
