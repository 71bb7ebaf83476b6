/*
 * Draws a bar whose fill grows with the value, to the right or, if vertical, upwards. Setters
 * store and invalidate; `draw` takes the size from the background, if there is one, and then
 * leaves the fill to `fitFill`, which needs that size.
 */
#include "controls/ProgressBar.h"

namespace korvadia {

ProgressBar::ProgressBar(std::string styleName, bool isVertical)
    : Control(std::move(styleName)), _isVertical(isVertical) {}

void ProgressBar::set_background(Ref<DisplayObject> background) {
    if (_background == background) return;
    if (_background) _background->removeFromParent(true);
    _background = std::move(background);
    if (_background) addChildAt(_background, 0);
    invalidate(STYLES);
}

void ProgressBar::set_fill(Ref<DisplayObject> fill) {
    if (_fill == fill) return;
    // A new fill takes the old one's place among the children; the first goes just above the
    // background.
    const int place = _fill ? childIndex(_fill.get()) : _background ? 1 : 0;
    if (_fill) _fill->removeFromParent(true);
    _fill = std::move(fill);
    if (_fill) {
        addChildAt(_fill, place);
        const LayoutItem item(*_fill);
        // Measured before `fitFill` stretches the picture, as this is its length at the minimum.
        _naturalFill = _isVertical ? item.height() : item.width();
    }
    invalidate(STYLES);
}

void ProgressBar::draw() {
    if (_background) {
        LayoutItem background(*_background);
        background.fitWidth(std::nullopt);
        background.fitHeight(std::nullopt);
        takeSize(background.width(), background.height());
        background.fit(get_width(), get_height());
    }
    if (!_fill) return;
    // An empty range has no meaningful part to show, so the fill is hidden.
    _fill->set_visible(_maximum > _minimum);
    if (_fill->get_visible()) fitFill(*_fill, get_value());
}

void ProgressBar::fitFill(DisplayObject& fill, double value) {
    const double width = get_width() - _padding.left - _padding.right;
    const double height = get_height() - _padding.top - _padding.bottom;
    const double part = _maximum > _minimum ? (value - _minimum) / (_maximum - _minimum) : 0;
    // Grows from the natural length to the whole room: with 20 and 120, half the range gives 20 +
    // 0.5 * 100 = 70. The value is not clamped here, so callers pass one within the range.
    const double length = _naturalFill + part * ((_isVertical ? height : width) - _naturalFill);
    LayoutItem(fill).fit(_isVertical ? width : length, _isVertical ? length : height);
    fill.place(_padding.left, _isVertical ? _padding.top + height - length : _padding.top);
}

}  // namespace korvadia
