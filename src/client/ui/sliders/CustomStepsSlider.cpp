/*
 * Converts between the slider's own value and the owner's, which differ only on a scale, where the
 * slider holds an index. set_value snaps to the drag step, while setValueIgnoreSteps goes past it;
 * draw places the label after the base class has drawn.
 */
#include "ui/sliders/CustomStepsSlider.h"

#include <algorithm>
#include <cmath>

#include "ui/Kit.h"

namespace korvadia {

CustomStepsSlider::CustomStepsSlider(const std::optional<CompositeSliderData>& scale)
    : _label(add<Label>("", "CALIBRI BOLD BLACK_TEXT NO_GLOW")) {
    _label->set_visible(false);
    if (!scale) return;
    _scale = scale->values();
    setRange(0, _scale.size() - 1.0);
    setValueIgnoreSteps(get_maximum());
}

void CustomStepsSlider::set_value(double value) {
    const double least = get_minimum();
    // Steps count from the minimum, and the maximum is exempt so that it can be reached: from 0 to
    // 10 with a step of 4, 9 becomes 8 but 10 stays.
    const bool isSnapped = _dragStep > 0 && value < get_maximum();
    setValueIgnoreSteps(isSnapped ? least + std::round((value - least) / _dragStep) * _dragStep : value);
}

double CustomStepsSlider::positionOf(double value) const {
    if (_scale.empty()) return value;
    // On the scale 10, 20, 50 a value of 30 gives position 1. Of two equally near values the
    // earlier wins.
    return std::ranges::min_element(_scale, {}, [&](double allowed) { return std::abs(allowed - value); }) -
           _scale.begin();
}

double CustomStepsSlider::compositeValueAt(double position) const {
    return _scale.empty() ? position : _scale[toInt(position)];
}

void CustomStepsSlider::set_isValueLabelEnabled(bool isEnabled) {
    _label->set_visible(isEnabled);
    invalidate(DATA);
}

double CustomStepsSlider::get_labelHeight() {
    if (!_label->get_visible()) return 0;
    refreshLabel();
    return _label->get_height();
}

void CustomStepsSlider::refreshLabel() {
    const double value = get_compositeValue();
    _label->set_text(_formatter ? _formatter->format(value) : TextValue(value).text);
    _label->validate();
}

void CustomStepsSlider::draw() {
    setValueIgnoreSteps(get_value());  // so that a value cut off by an empty range does not return with the next range
    Slider::draw();
    if (!_label->get_visible()) return;
    refreshLabel();
    // The left edge is applied last, so a label wider than the slider starts at 0.
    const double left = std::min(get_thumbCenter().x - _label->get_width() / 2, get_width() - _label->get_width());
    _label->place(std::round(std::max(0.0, left)), -_label->get_height());
}

}  // namespace korvadia
