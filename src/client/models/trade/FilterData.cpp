/*
 * Builds the filters for market offers and gives their ratio, text and icon name. Each factory
 * sets the type and the one value that belongs to it; the other values keep their defaults.
 */
#include "models/trade/FilterData.h"

#include <cmath>

#include "core/Text.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringUtils.h"

namespace korvadia {

static Ref<FilterData> filterOf(std::string_view type) {
    auto filter = make<FilterData>();
    filter->filterType = type;
    return filter;
}

static double exactRatioOf(const FilterData& filter) {
    // The slider stores ratios below 1 as negative numbers: -4 stands for 1 / 4 = 0.25, while 2.5
    // stays 2.5.
    const double ratio = filter.internalRatioForSlider;
    return ratio < 0 ? -1 / ratio : ratio;
}

Ref<FilterData> FilterData::forResource(std::string_view getOrPay, std::string_view resource) {
    auto filter = filterOf(getOrPay);
    filter->filteredResourceType = resource;
    return filter;
}

Ref<FilterData> FilterData::forRatio(double ratioOfSlider) {
    auto filter = filterOf(RATIO);
    filter->internalRatioForSlider = ratioOfSlider;
    return filter;
}

Ref<FilterData> FilterData::forDeliveryTime(int minutes) {
    auto filter = filterOf(DELIVERY_TIME);
    filter->deliveryTimeMinutes = minutes;
    return filter;
}

std::string FilterData::smallIconOf(std::string_view resource) {
    // The textures swap the two words of a group's name: "group_resource_with_gold" gives
    // "icon_small_resource_group_with_gold".
    return "icon_small_" + replaceAll(resource, "group_resource", "resource_group");
}

// The small addition is for rounding errors: 2.3 times 100 is a little less than 230.
double FilterData::get_ratio() const { return std::floor(exactRatioOf(*this) * 100 + 1e-6) / 100; }

std::string FilterData::get_formattedText() const {
    // Formats the uncut ratio: for -3 that is 0.333..., where get_ratio() gives 0.33. Resource
    // filters have no text.
    if (filterType == RATIO) return StringUtils::formatRatioWithVariablePositionOfOne(exactRatioOf(*this));
    return filterType == DELIVERY_TIME ? DateUtils::getHoursAndMinutesDurationWithLabels(deliveryTimeMinutes) : "";
}

}  // namespace korvadia
