/*
 * Places views at once, from top to bottom, by moving `_y` down past each view or row and the gap
 * after it. Calls therefore have to come in the order seen on screen, and `fill` comes last
 * because it takes the remaining height without moving `_y`.
 */
#include "controls/Column.h"

#include <algorithm>

#include "controls/Layout.h"

namespace korvadia {

Column::Column(const DisplayObject& area, double gap, double margin)
    : Column(Rect{margin, 0, area.get_width() - 2 * margin, area.get_height()}, gap) {}

void Column::put(DisplayObject& view, double x) {
    view.place(std::floor(x), std::floor(_y));
    _y += LayoutItem(view).height() + _gap;
}

void Column::centered(DisplayObject* view, double width) {
    if (width > 0) view->set_width(width);
    put(*view, _area.x + (_area.width - LayoutItem(*view).width()) / 2);
}

void Column::right(DisplayObject* view) { put(*view, _area.right() - LayoutItem(*view).width()); }

void Column::stretched(DisplayObject* view, double height) {
    view->set_width(_area.width);
    if (height > 0) view->set_height(height);
    put(*view, _area.x);
}

void Column::place(std::initializer_list<DisplayObject*> views) {
    // Starts at minus one gap, so three views of 50 with gap 10 come to 170, with gaps only
    // between them.
    double width = -_gap, height = 0;
    for (auto* view : views) {
        width += LayoutItem(*view).width() + _gap;
        height = std::max(height, view->get_height());
    }
    double x = _area.x + (_area.width - width) / 2;
    for (auto* view : views) {
        view->place(std::floor(x), std::floor(_y + (height - view->get_height()) / 2));
        x += view->get_width() + _gap;
    }
    _y += height + _gap;
}

void Column::fill(DisplayObject& view) {
    view.place(_area.x, std::floor(_y));
    view.set_width(_area.width);
    // Measured from the rounded top, so the view ends at the area's bottom; never negative when
    // the column is already full.
    view.set_height(std::max(0.0, _area.bottom() - std::floor(_y)));
}

}  // namespace korvadia
