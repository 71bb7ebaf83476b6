/*
 * Builds sliders on SliderBetweenButtons whose buttons jump between multiples of a step count, and
 * whose track is filled from its left end to the thumb. A tap on a button runs through stepTo(),
 * which moves the value and then raises BUTTON_TRIGGERED. PositionableSlider keeps that behaviour
 * and replaces only the placing of the three parts.
 */
#include "ui/sliders/ExtendedSlider.h"

#include <cmath>

#include "assets/AssetLoadedTileImage.h"
#include "ui/Kit.h"
#include "ui/sliders/SliderButton.h"

namespace korvadia {

namespace {

class FilledSlider : public Slider {
public:
    FilledSlider() {
        set_step(1);
        _cap->set_alpha(0.5);
        _fill->set_alpha(0.5);
    }

private:
    void draw() override {
        Slider::draw();
        const double range = get_maximum() - get_minimum(), cap = _cap->get_width();
        // An empty range would divide by zero, so it counts as unfilled, and the cap is hidden
        // too.
        const double filled = range > 0 ? (get_width() - 2 * cap) * (get_value() - get_minimum()) / range : 0;
        _cap->set_visible(range > 0);
        _cap->place(scaled(4), std::round((get_height() - _cap->get_height()) / 2));
        _fill->set_visible(filled > scaled(4));
        _fill->place(_cap->get_x() + cap, _cap->get_y());
        _fill->set_width(std::max(1.0, std::round(filled) - scaled(4)));
    }

    DisplayObject* _cap = add<AssetLoadedImage>("main_slider_left_fill");
    DisplayObject* _fill = add<AssetLoadedTileImage>("main_slider_fill");
};

}  // namespace

ExtendedSlider::ExtendedSlider()
    : SliderBetweenButtons(sliderButton("minus"), make<FilledSlider>(), sliderButton("plus"), {}) {
    // With steps of 10, 25 goes down to 20 and up to 30, while 20 goes to 10 and 30.
    _less->on(TRIGGERED, this, [this] { stepTo(std::ceil(_slider->get_value() / _steps) - 1, MINUS_BUTTON); });
    _more->on(TRIGGERED, this, [this] { stepTo(std::floor(_slider->get_value() / _steps) + 1, PLUS_BUTTON); });
}

void ExtendedSlider::stepTo(double multiple, std::string_view button) {
    // An end needn't be a multiple: with a maximum of 25, plus leads from 20 to 25, and minus back
    // to 20.
    _slider->set_value(std::max(_slider->get_minimum(), std::min(_slider->get_maximum(), multiple * _steps)));
    raise(BUTTON_TRIGGERED, button);
}

void PositionableSlider::draw() {
    const double width = get_width();
    // Brings the button up to date before its size is read here and in takeSize().
    _less->validate();
    _less->place(std::floor((width - _buttonDist) / 2 - _less->get_width() + 0.5), _buttonHeight);
    _more->place(std::floor((width + _buttonDist) / 2 + 0.5), _buttonHeight);
    _slider->set_y(scaled(5));
    _slider->set_width(width);
    takeSize(width, _less->get_height());
}

}  // namespace korvadia
