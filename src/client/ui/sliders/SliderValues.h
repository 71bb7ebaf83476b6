#pragma once

#include <string>
#include <vector>

#include "core/Ref.h"

namespace korvadia {

// Up to the threshold, a scale advances by this step.
struct SliderStepData {
    int sliderThreshold;
    int sliderStepValue;
};

// A scale of segments with steps of their own. Their thresholds ascend.
struct CompositeSliderData {
    std::vector<double> values() const;  // all allowed values

    double sliderMinimumValue = 0;
    std::vector<SliderStepData> sliderSteps;
};

struct ISliderValueFormatter : Counted {
    virtual std::string format(double value) const = 0;
};

// Positions from -20 to 20 read 3:1 … 1.1:1, 1:1, 1:1.1 … 1:3. The ratio x:1 is kept as -x, and 1:x as x.
struct MarketRatioFormatter : ISliderValueFormatter {
    static double calculateInternalRatioByRawRatio(double rawValue);
    static double calculateRawValueByRatio(double ratio);
    std::string format(double value) const override;
};

struct DeliveryMinutesFormatter : ISliderValueFormatter {
    std::string format(double minutes) const override;
};

}  // namespace korvadia
