#include "ui/bars/ProgressBarWithDualBar.h"

namespace korvadia {

void ProgressBarWithDualBar::set_dualFillSkinn(Ref<DisplayObject> skin) {
    if (_dualFill == skin) return;
    if (_dualFill) _dualFill->removeFromParent(true);
    _dualFill = std::move(skin);
    if (_dualFill) {
        _dualFill->set_alpha(0.5);
        addChildAt(_dualFill, get_background() ? 1 : 0);
    }
    invalidate(STYLES);
}

void ProgressBarWithDualBar::draw() {
    ProgressBar::draw();
    if (_dualFill) fitFill(*_dualFill, get_altValue());
}

}  // namespace korvadia
