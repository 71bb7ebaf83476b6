#include "stage/SteadyClock.h"

#include "core/Loop.h"
#include "stage/Stage.h"

namespace korvadia {

static constexpr double longestStep = 100;  // ms

SteadyClock& SteadyClock::current() {
    static auto& clock = *new SteadyClock;
    if (!clock.isResting() && !clock._timer.isRunning()) clock.woken();  // the loop is another one
    return clock;
}

void SteadyClock::woken() {
    _last = Loop::current().processTime();
    awaitTick();
}

// The stage counts those on its own clock: one stands there for all that run here.
void SteadyClock::quickened() {
    struct Deputy : Animated {
        void advance(double) override {}
        bool isBrisk() const override { return current().isBrisk(); }
        bool isFinished() const override { return !isBrisk(); }
        const void* target() const override { return identity(&current()); }
    };
    Stage* const stage = Stage::latest();
    if (!stage) return;
    stage->clock().removeAll(this);
    stage->clock().add(make<Deputy>());
}

double SteadyClock::sinceAdvance() const { return (Loop::current().processTime() - _last) / 1000; }

// It keeps step with the frames, as long as there are enough of them.
void SteadyClock::awaitTick() {
    if (Stage* const stage = Stage::latest()) stage->onFrame.add(this, &SteadyClock::tick);
    _timer.start(longestStep);
}

void SteadyClock::tick() {
    const double now = Loop::current().processTime();
    awaitTick();
    advance((now - std::exchange(_last, now)) / 1000);
    if (!isResting()) return;
    _timer.stop();
    if (Stage* const stage = Stage::latest()) stage->onFrame.remove(this);
}

}  // namespace korvadia
