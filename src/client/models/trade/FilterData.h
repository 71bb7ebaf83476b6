#pragma once

#include <string>

#include "core/Ref.h"

namespace korvadia {

// A condition for the offers of other players. There is at most one filter of each type.
struct FilterData : Counted {
    static constexpr std::string_view GET = "get", PAY = "pay", RATIO = "ratio", DELIVERY_TIME = "deliveryTime";
    // Groups that can be filtered in place of a single resource.
    static constexpr std::string_view ALL_BUT_GOLD = "group_resource", ALL = "group_resource_with_gold";

    static Ref<FilterData> forResource(std::string_view getOrPay, std::string_view resource);
    static Ref<FilterData> forRatio(double ratioOfSlider);
    static Ref<FilterData> forDeliveryTime(int minutes);

    bool get_isResourceFilter() const { return filterType == GET || filterType == PAY; }
    bool get_isGoldResourceFilter() const { return filteredResourceType == "gold" || filteredResourceType == ALL; }
    std::string get_resourceFilterImageTextureName() const { return smallIconOf(filteredResourceType); }
    static std::string smallIconOf(std::string_view resource);  // `resource` may also be a group
    std::string get_formattedText() const;                      // the text for a ratio or a delivery time
    double get_ratio() const;  // the most that may be paid for one unit, cut to two decimals

    std::string filterType;
    std::string filteredResourceType;
    double internalRatioForSlider = 1;  // see MarketRatioFormatter
    int deliveryTimeMinutes = 0;
};

}  // namespace korvadia
