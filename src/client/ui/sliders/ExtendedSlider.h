#pragma once

#include "ui/sliders/SliderBetweenButtons.h"

namespace korvadia {

// The amount slider of detail screens, filled up to its thumb. For range and value take `get_slider()`.
class ExtendedSlider : public SliderBetweenButtons {
public:
    // After each tap on a button, also when the value could not move.
    static constexpr EventId<std::string_view> BUTTON_TRIGGERED{"ExtendedSlider.BUTTON_TRIGGERED"};
    static constexpr std::string_view PLUS_BUTTON = "ExtendedSlider.PLUS_BUTTON";
    static constexpr std::string_view MINUS_BUTTON = "ExtendedSlider.MINUS_BUTTON";

    ExtendedSlider();

    Slider* get_slider() const { return _slider; }
    void set_steps(int steps) { _steps = std::max(1, steps); }  // the buttons go to the next multiple of it

private:
    void stepTo(double multiple, std::string_view button);

    int _steps = 1;
};

// A slider over the whole width, whose buttons stand on both sides of its middle.
class PositionableSlider : public ExtendedSlider {
public:
    PositionableSlider() { set_layout({}); }

    // the distance between the buttons' inner edges
    void set_buttonDist(int distance) { change(_buttonDist, distance, SIZE); }
    void set_buttonHeight(int top) { change(_buttonHeight, top, SIZE); }  // negative: above the slider
    double get_buttonSizeVertical() const { return _less->get_skin()->get_height(); }

protected:
    void draw() override;

private:
    int _buttonDist = 0, _buttonHeight = 0;
};

}  // namespace korvadia
