/*
 * Follows taps beside the base button's own handling and reports those made while the button is
 * disabled.
 */
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"

namespace korvadia {

void KorvaButtonWithDisabledStateTouchHandler::onTouch(const Touches& touches) {
    // follow() stands first so that it sees every touch, also while the button is enabled.
    const bool isInactiveTap = _inactiveTap.follow(touches) && !get_isEnabled();
    KorvaButton::onTouch(touches);
    if (!isInactiveTap) return;
    if (isBubbleInactiveEventEnabled)
        bubble(TRIGGERED_INACTIVE);
    else
        raise(TRIGGERED_INACTIVE);
}

void KorvaButtonWithDisabledStateTouchHandler::touchTaken(int touchId) {
    _inactiveTap.forget(touchId);
    KorvaButton::touchTaken(touchId);
}

}  // namespace korvadia
