#pragma once

#include "ui/buttons/ButtonLongPressTouchHelper.h"
#include "ui/sliders/CustomStepsSlider.h"
#include "ui/sliders/SliderBetweenButtons.h"

namespace korvadia {

// An amount slider whose arrows repeat while they are held. On a scale of segments it starts at its maximum, and an
// arrow goes to the next allowed value.
class KorvaSlider : public SliderBetweenButtons {
public:
    static constexpr const char* KORVA_SLIDER_DEFAULT_STYLE_NAME = "KORVA_SLIDER_DEFAULT_STYLE_NAME";
    static constexpr const char* KORVA_SLIDER_MARKET_DELIVERY_STYLE_NAME = "KORVA_SLIDER_MARKET_DELIVERY_STYLE_NAME";
    static constexpr const char* KORVA_SLIDER_MARKET_RATIO_STYLE_NAME = "KORVA_SLIDER_MARKET_RATIO_STYLE_NAME";

    explicit KorvaSlider(std::string styleName = {}, const std::optional<CompositeSliderData>& scale = {});

    // If the range shrinks, the value moves into it. A range whose ends are crossed is ignored.
    void setRange(double minimum, double maximum);
    double get_minimum() const { return _minimum; }
    void set_minimum(double minimum) { setRange(minimum, _maximum); }
    double get_maximum() const { return _maximum; }
    void set_maximum(double maximum) { setRange(_minimum, maximum); }
    void set_step(double step) { slider().set_dragStep(step); }  // of a drag
    double get_currentValue() const { return _earlyValue.value_or(slider().get_compositeValue()); }
    void set_currentValue(double value);
    void setToMaximum() { set_currentValue(_maximum); }

    void set_isValueLabelEnabled(bool isEnabled);
    void set_sliderValueFormatter(Ref<ISliderValueFormatter> formatter) {
        slider().set_sliderValueFormatter(std::move(formatter));
    }
    void set_isLongPressEnabled(bool isEnabled);
    void set_styleNameLeftButton(std::string name) { replace(_less, _holdLess, -1, std::move(name)); }
    void set_styleNameRightButton(std::string name) { replace(_more, _holdMore, 1, std::move(name)); }
    void set_textLeftButton(std::string text) { _less->set_label(std::move(text)); }
    void set_textRightButton(std::string text) { _more->set_label(std::move(text)); }

protected:
    void initialize() override;
    void draw() override;
    void onChange() override;
    void dim(double alpha) override { _slider->set_alpha(alpha); }

private:
    using Hold = std::optional<ButtonLongPressTouchHelper>;
    CustomStepsSlider& slider() const { return static_cast<CustomStepsSlider&>(*_slider); }
    void follow(Button& arrow, Hold& hold, int direction);
    void replace(Button*& arrow, Hold& hold, int direction, std::string styleName);

    double _minimum, _maximum;
    std::optional<double> _earlyValue;  // set before the slider was shown, when its range may not be known yet
    bool _isShown = false, _isLongPressEnabled = true;
    Hold _holdLess, _holdMore;
};

}  // namespace korvadia
