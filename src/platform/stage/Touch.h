#pragma once

#include <span>

#include "core/Ref.h"
#include "stage/DisplayObject.h"

namespace korvadia {

enum class TouchPhase { began, moved, resting, ended, cancelled };

// One finger, or the mouse with its button down. The object on which the touch began gets it until "ended", or until
// "cancelled", when the system takes the touch away: that is no tap.
struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::began;
    double time = 0;  // process clock, in ms
    Point position;   // on the stage
    Ref<DisplayObject> target;
    int taps = 0;  // quick taps at this place, this one included

    bool isGone() const { return phase == TouchPhase::ended || phase == TouchPhase::cancelled; }
    Point in(const DisplayObject& space) const { return space.toLocal(position); }
};

// A turn of the mouse wheel, in notches to the right and downward.
struct Wheel {
    Point position;  // on the stage
    double x = 0, y = 0;
};

// All the fingers on the stage at one moment, as a touch event carries them.
class Touches {
public:
    explicit Touches(std::span<const Touch> all, double time, bool shift = false, bool control = false)
        : time(time), shift(shift), control(control), _all(all) {}

    std::span<const Touch> all() const { return _all; }
    // The first touch on this object or on anything inside it.
    const Touch* on(const DisplayObject& object) const;
    const Touch* on(const DisplayObject& object, TouchPhase phase) const;
    int countOn(const DisplayObject& object) const;
    const Touch* withId(int id) const;

    double time;
    bool shift, control;

private:
    std::span<const Touch> _all;
};

}  // namespace korvadia
