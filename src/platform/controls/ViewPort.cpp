/*
 * Remembers the visible part and derives the group's bounds from it, marking only what a change
 * affects.
 */
#include "controls/ViewPort.h"

#include <cmath>

namespace korvadia {

void ViewPort::show(const Rect& visible, Fit across, Fit down) {
    const bool isResized =
        visible.width != _visible.width || visible.height != _visible.height || across != _across || down != _down;
    const bool isMoved = visible.x != _visible.x || visible.y != _visible.y;
    _visible = visible;
    _across = across;
    _down = down;
    if (isResized) invalidate(SIZE);
    // Scrolling alone leaves the bounds as they are, so only a layout that asks for it runs again.
    if (isMoved && _layout && _layout->needsLayoutOnScroll()) invalidate(LAYOUT);
}

LayoutBounds ViewPort::get_bounds() const {
    LayoutBounds bounds = LayoutGroup::get_bounds();
    const auto fit = [](Fit fit, double seen, double& size, double& least) {
        // Fills in only a NaN size: with 300 seen, NaN becomes 300 but 500 stays.
        if (fit == Fit::exact && std::isnan(size)) size = seen;
        if (fit != Fit::free) least = std::max(least, seen);
    };
    fit(_across, _visible.width, bounds.width, bounds.minWidth);
    fit(_down, _visible.height, bounds.height, bounds.minHeight);
    return bounds;
}

}  // namespace korvadia
