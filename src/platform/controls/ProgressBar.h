#pragma once

#include "controls/Layout.h"

namespace korvadia {

// Shows how far a value has come. The fill is never shorter than its own picture, so that its ends keep their form.
class ProgressBar : public Control {
public:
    explicit ProgressBar(std::string styleName = {}, bool isVertical = false);

    double get_value() const { return std::max(_minimum, std::min(_maximum, _value)); }
    virtual void set_value(double value) { change(_value, value, DATA); }
    double get_minimum() const { return _minimum; }
    void set_minimum(double minimum) { change(_minimum, minimum, DATA); }
    double get_maximum() const { return _maximum; }
    void set_maximum(double maximum) { change(_maximum, maximum, DATA); }
    bool get_isVertical() const { return _isVertical; }

    void set_background(Ref<DisplayObject> background);
    DisplayObject* get_background() const { return _background.get(); }
    void set_fill(Ref<DisplayObject> fill);
    DisplayObject* get_fill() const { return _fill.get(); }
    void set_padding(const Insets& padding) { change(_padding, padding, STYLES); }
    const Insets& get_padding() const { return _padding; }

protected:
    void draw() override;
    // Stretches a fill to this value. Subclasses may have several fills.
    void fitFill(DisplayObject& fill, double value);

private:
    double _value = 0, _minimum = 0, _maximum = 1;
    bool _isVertical;
    Ref<DisplayObject> _background, _fill;
    double _naturalFill = 0;
    Insets _padding;
};

}  // namespace korvadia
