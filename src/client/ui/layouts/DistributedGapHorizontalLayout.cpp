/*
 * Sums the items' widths, then shares out what is left of the row. Three items of 80 in 300 get
 * gaps of 30; in 200, gaps of -20. For a single item the divisor stays 1.
 */
#include "ui/layouts/DistributedGapHorizontalLayout.h"

namespace korvadia {

LayoutResult DistributedGapHorizontalLayout::layout(const LayoutItems& items, const LayoutBounds& bounds) {
    double total = 0, height = 0;
    for (auto* view : items.views) {
        const LayoutItem item(*view);
        total += item.width();
        height = std::max(height, item.height());
    }
    const double width = bounds.widthFor(total), gap = (width - total) / std::max(1, items.count - 1);
    double x = 0;
    for (auto* view : items.views) {
        view->set_x(x);
        x += view->get_width() + gap;
    }
    return {width, height, width, bounds.heightFor(height)};
}

}  // namespace korvadia
