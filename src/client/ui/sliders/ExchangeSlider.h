#pragma once

#include "ui/sliders/SliderBetweenButtons.h"

namespace korvadia {

class TextWithBorder;

// A slider with a mark at its neutral position. A tap on an arrow moves the thumb by one.
class DirectionalSlider : public SliderBetweenButtons {
public:
    DirectionalSlider();

    Slider* get_slider() const { return _slider; }
    void set_neutralPosition(double position);
};

// Exchanges two stocks, two for one in either direction. The side to which the player moves the thumb gains.
class ExchangeSlider : public LayoutGroup {
public:
    ExchangeSlider();

    void set_predefinedValues(int left, int right);  // other values put the thumb back, without a signal
    int get_leftOffsetValue() const { return offsetFor(_neutral - position()); }
    int get_rightOffsetValue() const { return offsetFor(position() - _neutral); }
    void set_totalWidth(int width) { set_width(width); }
    void set_boxWidth(int width);

    Signal<bool> neutralPositionSignal;  // the thumb has reached the middle (true) or left it

protected:
    void draw() override;

private:
    struct Side {
        void show(int change);
        int stock = 0;
        TextWithBorder *absolute = nullptr, *offset = nullptr;
    };
    static int offsetFor(int towards) { return towards > 0 ? towards : 2 * towards; }
    int position() const;
    void onChange(Event& event);
    void announce();

    Side _left, _right;
    DirectionalSlider* _slider;
    int _neutral = 1;
    bool _wasNeutral = false, _isResetting = false;
};

}  // namespace korvadia
