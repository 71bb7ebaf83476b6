/*
 * Lists the allowed values of a segmented scale, and turns slider positions into ratio and
 * duration texts.
 */
#include "ui/sliders/SliderValues.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringUtils.h"

namespace korvadia {

// From 0 with the segments {10, 5} and {25, 10} come 0, 5, 10, 20 and 25: a last step is cut at
// its threshold. A step below 1 counts as 1, or the loop would not end.
std::vector<double> CompositeSliderData::values() const {
    std::vector<double> all{sliderMinimumValue};
    for (const auto [threshold, step] : sliderSteps)
        while (all.back() < threshold) all.push_back(std::min<double>(threshold, all.back() + std::max(1, step)));
    return all;
}

double MarketRatioFormatter::calculateInternalRatioByRawRatio(double rawValue) {
    return (rawValue >= 0 ? rawValue + 10 : rawValue - 10) / 10;
}

// Reverses the function above: 5 becomes 1.5 and returns to 5, and -5 becomes -1.5 and returns to
// -5. Both 1 and -1 give position 0.
double MarketRatioFormatter::calculateRawValueByRatio(double ratio) {
    return std::round(ratio * 10) + (ratio >= 0 ? -10 : 10);
}

std::string MarketRatioFormatter::format(double value) const {
    const double ratio = calculateInternalRatioByRawRatio(value);
    return ratio < 0 ? StringUtils::formatRatio(-ratio, 1) : StringUtils::formatRatio(1, ratio);
}

std::string DeliveryMinutesFormatter::format(double minutes) const {
    std::string text = DateUtils::getHoursAndMinutesDurationWithLabels(toInt(minutes));
    if (text.ends_with(' ')) text.pop_back();
    return text;
}

}  // namespace korvadia
