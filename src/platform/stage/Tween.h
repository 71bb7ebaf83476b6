#pragma once

#include "stage/Animation.h"

namespace korvadia {

class DisplayObject;

// How a movement spreads over its time: from 0 to 1, both at its ends.
using Ease = double (*)(double);

namespace ease {
double linear(double t);
double quadraticIn(double t);
double quadraticOut(double t);
double quadraticInOut(double t);
double cubicOut(double t);
double exponentialOut(double t);
double exponentialInOut(double t);
double bounceOut(double t);
double backOut(double t);
}  // namespace ease

// Moves values of one object to their goals:
//     auto tween = make<Tween>(view, 0.3, ease::cubicOut);
//     tween->to(&DisplayObject::get_alpha, &DisplayObject::set_alpha, 0);
//     stage.clock().add(tween);
class Tween : public Animated {
public:
    template <class T>
    Tween(T* target, double seconds, Ease ease = ease::linear) : Tween(seconds, ease) {
        _target = target;
        if constexpr (std::is_convertible_v<T*, Counted*>) _keeps = static_cast<Counted*>(target);
    }

    template <class Owner, class Getter, class Value>
    Tween* to(Getter Owner::*get, void (Owner::*set)(Value),
              double goal);  // start values are taken when the delay has passed
    // Shorter for what is moved most.
    Tween* move(double x, double y);
    Tween* scale(double goal);
    Tween* fade(double alpha);

    double delay = 0;
    int repeatCount = 1;  // 0: for ever
    double repeatDelay = 0;
    bool reverse = false;  // every second run goes back
    Callable<> onStart, onUpdate, onRepeat, onComplete;

    void advance(double seconds) override;
    bool isFinished() const override;
    void finished() override { onComplete(); }
    const void* target() const override { return _target; }

private:
    Tween(double seconds, Ease ease);
    struct Goal;

    const void* _target = nullptr;
    Ref<Counted> _keeps;
    double _seconds;
    Ease _ease;
    double _time = 0;
    int _run = 0;
    std::vector<Goal> _goals;
};

}  // namespace korvadia
