/*
 * Draws a half transparent fill for the second value below the main one, sized after the base
 * class has drawn.
 */
#include "ui/bars/ProgressBarWithDualBar.h"

namespace korvadia {

void ProgressBarWithDualBar::set_dualFillSkinn(Ref<DisplayObject> skin) {
    if (_dualFill == skin) return;
    if (_dualFill) _dualFill->removeFromParent(true);
    _dualFill = std::move(skin);
    if (_dualFill) {
        _dualFill->set_alpha(0.5);
        // Goes right above the background, or to the bottom if there is none, so a main fill that
        // is already there moves up and stays in front.
        addChildAt(_dualFill, get_background() ? 1 : 0);
    }
    invalidate(STYLES);
}

void ProgressBarWithDualBar::draw() {
    ProgressBar::draw();
    if (get_fill() && get_value() <= get_minimum()) get_fill()->set_visible(false);
    if (_dualFill) _dualFill->set_visible(get_altValue() > get_minimum());
    if (_dualFill) fitFill(*_dualFill, get_altValue());
}

}  // namespace korvadia
