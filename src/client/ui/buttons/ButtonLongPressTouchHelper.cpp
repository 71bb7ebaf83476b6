#include "ui/buttons/ButtonLongPressTouchHelper.h"

#include "controls/Button.h"
#include "stage/Touch.h"

namespace korvadia {

namespace {

constexpr int FIRST_REPEAT_MS = 400, NEXT_REPEAT_MS = 100;

int unitsAfter(int heldMs) { return heldMs >= 4000 ? 100 : heldMs >= 2000 ? 10 : 1; }

}  // namespace

ButtonLongPressTouchHelper::ButtonLongPressTouchHelper(Button& button) : _button(button) {
    button.on(Button::TOUCH, this, &ButtonLongPressTouchHelper::onTouch);
    button.on(TRIGGERED, this, [this] {
        if (_repeats == 0) triggered.dispatch(1);
    });
}

void ButtonLongPressTouchHelper::onTouch(const Touches& touches) {
    if (!touches.on(_button, TouchPhase::began)) return;
    _repeats = 0;
    if (isLongPressEnabled) _timer.start(FIRST_REPEAT_MS);
}

// Stops when the button is no longer pressed: the finger has left it, or it was scrolled away or disabled.
void ButtonLongPressTouchHelper::onRepeat() {
    if (_button.get_state() != ButtonState::down) return;
    _timer.start(NEXT_REPEAT_MS);
    triggered.dispatch(unitsAfter(FIRST_REPEAT_MS + NEXT_REPEAT_MS * _repeats++));
}

}  // namespace korvadia
