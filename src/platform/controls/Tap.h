#pragma once

#include "controls/Control.h"

namespace korvadia {

class Touches;

// Follows the touch that begins on a control. It is a tap when it ends there and nobody has taken it meanwhile; the
// control passes its touches on, and what it hears by `touchTaken`.
class Tap {
public:
    explicit Tap(Control& control) : _control(control) {}

    bool follow(const Touches& touches);  // true: a tap has just ended
    void forget() { _touchId = -1, _isOver = false; }
    void forget(int touchId) {
        if (touchId == _touchId) forget();
    }
    bool isOver() const { return _isOver; }  // the finger is down, and on the control

private:
    Control& _control;
    int _touchId = -1;
    bool _isOver = false;
};

}  // namespace korvadia
