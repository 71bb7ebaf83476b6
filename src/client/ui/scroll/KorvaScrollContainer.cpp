/*
 * Turns a child's bounds into a scroll target within the allowed range, and raises the completion
 * event itself when no scrolling is due.
 */
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

void KorvaScrollContainer::scrollToChildPosition(DisplayObject& child, double hOffset, double vOffset, double seconds) {
    validate();
    const Rect box = child.boundsIn(&get_content()), view = get_view();
    const double x = std::clamp(box.right() - view.width + hOffset, 0.0, get_maxHorizontalScrollPosition());
    const double y = std::clamp(box.bottom() - view.height + vOffset, 0.0, get_maxVerticalScrollPosition());
    if (willScroll(x, y))
        scrollToPosition(x, y, seconds);
    else
        raise(SCROLL_COMPLETE);
}

bool KorvaScrollContainer::willScroll(double horizontalPosition, double verticalPosition) const {
    // A NaN coordinate asks for no move on its axis. Without the test it would count as different,
    // since NaN is unequal to everything.
    const auto differs = [](double wanted, double now) { return !std::isnan(wanted) && wanted != now; };
    return differs(horizontalPosition, get_horizontalScrollPosition()) ||
           differs(verticalPosition, get_verticalScrollPosition());
}

}  // namespace korvadia
