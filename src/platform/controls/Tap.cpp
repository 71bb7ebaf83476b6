/*
 * Holds one finger's id from its press to its lift. The target is tested anew at each event, so a
 * finger that slid off may come back before it lifts.
 */
#include "controls/Tap.h"

#include "stage/Stage.h"
#include "stage/Touch.h"

namespace korvadia {

bool Tap::follow(const Touches& touches) {
    if (_touchId < 0) {
        const Touch* const begun = touches.on(_control, TouchPhase::began);
        if (begun) _touchId = begun->id;
        _isOver = begun;
        return false;
    }
    const Touch* const touch = touches.withId(_touchId);
    if (!touch) return false;
    auto* const stage = _control.get_stage();
    _isOver = stage && _control.contains(stage->hitTest(touch->position));
    if (!touch->isGone()) return false;
    // Decided before forget() clears _isOver.
    const bool isTap = _isOver && touch->phase == TouchPhase::ended;
    forget();
    return isTap;
}

}  // namespace korvadia
