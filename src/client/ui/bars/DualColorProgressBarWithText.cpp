/*
 * Lays a second fill along the bar's own, after the base class has drawn, so that its length,
 * depth and position can follow those of the main fill.
 */
#include "ui/bars/DualColorProgressBarWithText.h"

#include <algorithm>

namespace korvadia {

void DualColorProgressBarWithText::set_secondFillSkin(Ref<DisplayObject> skin) {
    if (_secondFill == skin) return;
    if (_secondFill) _secondFill->removeFromParent(true);
    _secondFill = std::move(skin);
    if (_secondFill) addChild(_secondFill);
    invalidate(STYLES);
}

void DualColorProgressBarWithText::draw() {
    ProgressBarWithText::draw();
    if (!_secondFill || !get_fill()) return;
    _secondFill->set_visible(_secondFillValue.value_or(get_minimum()) > get_minimum());
    if (!_secondFillValue) return;
    if (isInvalid(STYLES)) {
        // Going to the bottom first makes the main fill's index independent of where this one was.
        // If that index is then 2, moving to 1 ends just behind the main fill, and moving to 2
        // just above it.
        setChildIndex(_secondFill.get(), 0);
        setChildIndex(_secondFill.get(), childIndex(get_fill()) - (_isNegative ? 0 : 1));
    }
    fitFill(*_secondFill, std::clamp(*_secondFillValue, get_minimum(), get_maximum()));
    if (!_isNegative) return;
    auto& main = *get_fill();
    // Both fills end at the same edge: a main fill at x 10 with width 100 and a second one of
    // width 30 give x 80.
    if (get_isVertical())
        _secondFill->set_y(main.get_y());
    else
        _secondFill->set_x(main.get_x() + main.get_width() - _secondFill->get_width());
}

}  // namespace korvadia
