#pragma once

#include "ui/sliders/KorvaSlider.h"

namespace korvadia {

// The longest delivery time that the player accepts, in minutes: half an hour to two days.
struct DeliveryTimeSlider : KorvaSlider {
    DeliveryTimeSlider()
        : KorvaSlider(KORVA_SLIDER_MARKET_DELIVERY_STYLE_NAME,
                      CompositeSliderData{30, {{360, 30}, {720, 60}, {2880, 120}}}) {
        set_gap(scaled(10));
        set_isValueLabelEnabled(true);
    }
};

}  // namespace korvadia
