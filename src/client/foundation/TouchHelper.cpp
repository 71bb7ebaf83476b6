/*
 * Sorts ended touches into single and double taps. The base class drops those that became a scroll
 * and hands the rest to a subclass, which either measures the time since the last tap or holds a
 * tap until a timer ends.
 */
#include "foundation/TouchHelper.h"

#include "core/Loop.h"

namespace korvadia {

void ATouchHelper::onTouch(const Touches& touches, Event& event) {
    const auto* touch = touches.on(static_cast<const DisplayObject&>(*event.current));
    if (!touch) return;
    if (touch->phase == TouchPhase::began) _isScrolling = false;
    if (touch->phase == TouchPhase::ended && !_isScrolling) handleTouchPhaseEnded(*touch);
}

void DualTapEventHelper::handleTouchPhaseEnded(const Touch& touch) {
    const double now = Loop::current().processTime();
    // Each tap becomes the previous one, so first taps at 1000, 1200 and 1400 ms give single,
    // double, double.
    const bool isSecond = now - std::exchange(_previousTap, now) < DOUBLE_TAP_TIMEOUT;
    raise(isSecond ? DOUBLE_TAP_EVENT : SINGLE_TAP_EVENT, touch);
}

void TouchHelper::handleTouchPhaseEnded(const Touch& touch) {
    if (!_allowDoubleTap) return raise(SINGLE_TAP_EVENT, touch);
    // A running timer means that a first tap is held; stopping it keeps that tap from being
    // reported as a single one too.
    if (_timer.isRunning()) {
        _timer.stop();
        return raise(DOUBLE_TAP_EVENT, touch);
    }
    // Copied, because the timer reports it after this call has returned.
    _heldTouch = touch;
    _timer.start(DOUBLE_TAP_TIMEOUT);
}

}  // namespace korvadia
