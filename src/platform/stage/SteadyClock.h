#pragma once

#include "core/Timer.h"
#include "stage/Tween.h"

namespace korvadia {

// An animation clock that also runs while no frames are drawn: it fades music, and moves what must arrive in time.
class SteadyClock : public AnimationClock, public Listener {
public:
    static SteadyClock& current();

    // A movement that begins at once: `SteadyClock::current().tween(icon, 0.8)->move(x, y)`.
    template <class T>
    Ref<Tween> tween(T* target, double seconds, Ease ease = ease::quadraticOut) {
        auto tween = make<Tween>(target, seconds, ease);
        add(tween);
        return tween;
    }

protected:
    void woken() override;
    void quickened() override;
    double sinceAdvance() const override;

private:
    void awaitTick();
    void tick();

    Timer _timer{this, &SteadyClock::tick};
    double _last = 0;  // process clock, in ms
};

}  // namespace korvadia
