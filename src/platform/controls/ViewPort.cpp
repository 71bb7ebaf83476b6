#include "controls/ViewPort.h"

#include <cmath>

namespace korvadia {

void ViewPort::show(const Rect& visible, bool isFixedAcross, bool isFixedDown) {
    const bool isResized = visible.width != _visible.width || visible.height != _visible.height ||
                           isFixedAcross != _isFixedAcross || isFixedDown != _isFixedDown;
    const bool isMoved = visible.x != _visible.x || visible.y != _visible.y;
    _visible = visible;
    _isFixedAcross = isFixedAcross;
    _isFixedDown = isFixedDown;
    if (isResized) invalidate(SIZE);
    if (isMoved && _layout && _layout->needsLayoutOnScroll()) invalidate(LAYOUT);
}

LayoutBounds ViewPort::get_bounds() const {
    LayoutBounds bounds = LayoutGroup::get_bounds();
    if (_isFixedAcross && std::isnan(bounds.width)) bounds.width = _visible.width;
    if (_isFixedDown && std::isnan(bounds.height)) bounds.height = _visible.height;
    bounds.minWidth = std::max(bounds.minWidth, _visible.width);
    bounds.minHeight = std::max(bounds.minHeight, _visible.height);
    return bounds;
}

}  // namespace korvadia
