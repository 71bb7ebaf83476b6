#include "controls/ItemRenderer.h"

#include "stage/Touch.h"

namespace korvadia {

void TapRow::initialize() { on(TOUCH, this, &TapRow::onTouch); }

void TapRow::onTouch(const Touches& touches) {
    if (!get_isEnabled()) return _tap.forget();
    const bool wasPressed = isPressed();
    const bool isTapped = _tap.follow(touches);
    if (isPressed() != wasPressed) invalidate(STATE);
    if (!isTapped) return;
    const Ref<ItemRenderer> kept = this;
    bubble(TRIGGERED, get_data());
    set_isSelected(true);
}

void TapRow::touchTaken(int touchId) {
    _tap.forget(touchId);
    invalidate(STATE);
}

void TapRow::onLeaveStage() {
    _tap.forget();
    ItemRenderer::onLeaveStage();
}

}  // namespace korvadia
