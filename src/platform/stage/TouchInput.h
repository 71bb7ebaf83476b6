#pragma once

#include <span>
#include <vector>

#include "core/Timer.h"
#include "device/Window.h"
#include "stage/Stage.h"
#include "stage/Touch.h"

namespace korvadia {

// Makes touches of views from what the window tells of fingers, mouse and wheel.
class TouchInput : public Listener {
public:
    TouchInput(Stage& stage, Window& window);

    void touch(std::span<const Stage::Finger> fingers, double time, bool shift, bool control);
    std::span<const Touch> touches() const { return _touches; }
    void pageTurned();
    bool isStillMeantForLastPage(Point at) const;
    void forgetThoseThatLeft();  // touches of views that have left the stage concern no view any more
    static bool isMouseInUse() { return _isMouseInUse; }  // the last touch was the mouse's

private:
    using Finger = Stage::Finger;
    void onPointer(const PointerEvent& event);
    void onWheel(const WheelEvent& event);
    void gather(const Finger& finger);
    void send();
    void note(const Finger& finger, double time);
    int countTap(const Finger& finger, double time);
    void tell(const std::vector<Touch>& all, const Touches& event);

    Stage& _stage;
    std::vector<Touch> _touches;
    struct {
        int id;
        double time;
        Point position;
        int taps;
    } _lastTap{0, -1e9, {}, 0};

    double _turnedAt = -1e9;
    Point _turnedUnder;

    std::vector<Finger> _waiting;  // reported by the window, but not yet told to the views
    Timer _timer{this, &TouchInput::send};
    double _lastSent = -1e9;
    double _refreshTime;  // of the display, ms
    Modifiers _modifiers;
    bool _hasSecondFinger = false;
    static inline bool _isMouseInUse = false;
};

}  // namespace korvadia
