#pragma once

#include "core/Event.h"
#include "core/Timer.h"
#include "stage/Touch.h"

namespace korvadia {

// Tells taps from other touches. A view hands its touches to the helper, and says when they have become a scroll:
//     _viewport->on(DisplayObject::TOUCH, &_taps, &ATouchHelper::onTouch);
class ATouchHelper : public EventSource {
public:
    static constexpr EventId<const Touch&> SINGLE_TAP_EVENT{"com.dravenholt.korvadia.helper.touchhelper.singletap"};
    static constexpr EventId<const Touch&> DOUBLE_TAP_EVENT{"com.dravenholt.korvadia.helper.touchhelper.doubletap"};
    static constexpr double DOUBLE_TAP_TIMEOUT = 300;  // ms

    void onTouch(const Touches& touches, Event& event);
    void onScroll() { _isScrolling = true; }  // until the next touch begins
    virtual void dispose() {}

protected:
    virtual void handleTouchPhaseEnded(const Touch& touch) = 0;

private:
    bool _isScrolling = false;
};

// Reports every tap at once. A tap that comes soon after another is reported as a double tap.
class DualTapEventHelper : public ATouchHelper {
protected:
    void handleTouchPhaseEnded(const Touch& touch) override;

private:
    double _previousTap = -DOUBLE_TAP_TIMEOUT;
};

// Reports either a single or a double tap. Where double taps are allowed, a single tap is reported only when no second
// one can follow.
class TouchHelper : public ATouchHelper {
public:
    explicit TouchHelper(bool allowDoubleTap) : _allowDoubleTap(allowDoubleTap) {}
    void dispose() override { _timer.stop(); }

protected:
    void handleTouchPhaseEnded(const Touch& touch) override;

private:
    void onNoSecondTap() { raise(SINGLE_TAP_EVENT, _heldTouch); }

    bool _allowDoubleTap;
    Touch _heldTouch;
    Timer _timer{this, &TouchHelper::onNoSecondTap};
};

}  // namespace korvadia
