#pragma once

#include "core/Signal.h"
#include "core/Timer.h"

namespace korvadia {

class Button;
class Touches;

// Repeats a button while it is held, in ever larger steps. The button must outlive the helper.
class ButtonLongPressTouchHelper : public Listener {
public:
    explicit ButtonLongPressTouchHelper(Button& button);

    Signal<int> triggered;  // by how many units: 1 for a tap
    bool isLongPressEnabled = true;

private:
    void onTouch(const Touches& touches);
    void onRepeat();

    Button& _button;
    Timer _timer{this, &ButtonLongPressTouchHelper::onRepeat};
    int _repeats = 0;
};

}  // namespace korvadia
