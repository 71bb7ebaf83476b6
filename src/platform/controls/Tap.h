#pragma once

#include "controls/Control.h"

namespace korvadia {

class Touches;

// Follows a touch that begins on a control, and tells whether it becomes a tap: it ends on the control, and nobody has
// taken it meanwhile. The control passes on its touches, and what it hears by `touchTaken`.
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
