#pragma once

#include "controls/Slider.h"
#include "ui/sliders/SliderValues.h"

namespace korvadia {

class Label;

// A slider whose steps count only while it is dragged. On a scale of segments, its own value is an index into all
// allowed values, so that these stand equally far apart.
class CustomStepsSlider : public Slider {
public:
    explicit CustomStepsSlider(const std::optional<CompositeSliderData>& scale);

    void set_value(double value) override;
    void setValueIgnoreSteps(double value) { setExactValue(value); }
    void set_dragStep(double step) { _dragStep = _scale.empty() ? step : 1; }

    // Converts between the slider's own value and the one that the owner means.
    double positionOf(double compositeValue) const;  // the position of the nearest allowed value
    double compositeValueAt(double position) const;
    double get_compositeValue() const { return compositeValueAt(get_value()); }
    void setExternalValueForCompositeSlider(double value) { setValueIgnoreSteps(positionOf(value)); }

    // The label rides above the thumb, outside the slider's own height.
    void set_isValueLabelEnabled(bool isEnabled);
    void set_sliderValueFormatter(Ref<ISliderValueFormatter> formatter) { change(_formatter, std::move(formatter)); }
    double get_labelHeight();

protected:
    void draw() override;

private:
    void refreshLabel();

    std::vector<double> _scale;
    double _dragStep = 1;
    Ref<ISliderValueFormatter> _formatter;
    Label* _label;
};

}  // namespace korvadia
