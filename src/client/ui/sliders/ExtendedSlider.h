#pragma once

#include "ui/sliders/SliderBetweenButtons.h"

namespace korvadia {

// The amount slider of detail screens, filled up to its thumb. Range and value are those of `get_slider()`.
class ExtendedSlider : public SliderBetweenButtons {
public:
    // After each tap on a button, also when the value could not move.
    static constexpr EventId<std::string_view> BUTTON_TRIGGERED{"ExtendedSlider.BUTTON_TRIGGERED"};
    static constexpr std::string_view PLUS_BUTTON = "ExtendedSlider.PLUS_BUTTON";
    static constexpr std::string_view MINUS_BUTTON = "ExtendedSlider.MINUS_BUTTON";

    ExtendedSlider();

    Slider* get_slider() const { return _slider; }
    void set_steps(int steps) { _steps = std::max(1, steps); }  // the buttons go to its next multiple

private:
    void stepTo(double multiple, std::string_view button);

    int _steps = 1;
};

// Its buttons stand to both sides of its middle, and the slider has the whole width.
class PositionableSlider : public ExtendedSlider {
public:
    PositionableSlider() { set_layout({}); }

    void set_buttonDist(int distance) { change(_buttonDist, distance, SIZE); }  // between their inner edges
    void set_buttonHeight(int top) { change(_buttonHeight, top, SIZE); }        // negative: above the slider
    double get_buttonSizeVertical() const { return _less->get_skin()->get_height(); }

protected:
    void draw() override;

private:
    int _buttonDist = 0, _buttonHeight = 0;
};

}  // namespace korvadia
