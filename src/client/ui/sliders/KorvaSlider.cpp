#include "ui/sliders/KorvaSlider.h"

#include "ui/Kit.h"

namespace korvadia {

namespace {

Ref<Button> sliderArrow(std::string styleName) {
    auto arrow = make<KorvaButton>(std::move(styleName));
    arrow->resize(scaled(60), scaled(60));
    arrow->set_minTouchSize(scaled(96), scaled(96));
    return arrow;
}

void steppedSliderLook(CustomStepsSlider& slider) {
    slider.set_track(make<AssetLoadedScale3Image>("slider_bg"));
    slider.set_thumb(make<AssetLoadedImage>("slider_handle"));
    slider.set_thumbTouchSize(scaled(100), scaled(100));
}

template <class Formatter>
void formattedSliderLook(KorvaSlider& slider) {
    slider.set_sliderValueFormatter(make<Formatter>());
}

}  // namespace

KorvaSlider::KorvaSlider(std::string styleName, const std::optional<CompositeSliderData>& scale)
    : SliderBetweenButtons(sliderArrow("BACKGROUND_BLUE BORDER_GOLD_THIN IS_SQUARE ICON_MINUS"),
                           make<CustomStepsSlider>(scale),
                           sliderArrow("BACKGROUND_BLUE BORDER_GOLD_THIN IS_SQUARE ICON_PLUS"), std::move(styleName)),
      _minimum(slider().compositeValueAt(slider().get_minimum())),
      _maximum(slider().compositeValueAt(slider().get_maximum())) {
    _holdLess.triggered.add(this, [this](int units) { goOn(-units); });
    _holdMore.triggered.add(this, [this](int units) { goOn(units); });
}

void KorvaSlider::initialize() {
    SliderBetweenButtons::initialize();
    if (const auto value = std::exchange(_earlyValue, {})) slider().setExternalValueForCompositeSlider(*value);
    _isShown = true;
}

void KorvaSlider::setRange(double minimum, double maximum) {
    _minimum = minimum;
    _maximum = maximum;
    if (minimum <= maximum) slider().setRange(slider().positionOf(minimum), slider().positionOf(maximum));
}

void KorvaSlider::set_currentValue(double value) {
    if (_isShown)
        slider().setExternalValueForCompositeSlider(value);
    else
        _earlyValue = value;
}

void KorvaSlider::goOn(int units) { slider().setValueIgnoreSteps(slider().get_value() + units); }

void KorvaSlider::onChange() {
    if (_isShown) SliderBetweenButtons::onChange();
}

void KorvaSlider::set_isValueLabelEnabled(bool isEnabled) {
    slider().set_isValueLabelEnabled(isEnabled);
    invalidate(STYLES);
}

void KorvaSlider::draw() {
    if (isInvalid(STYLES)) {
        Insets roomForLabel;
        roomForLabel.top = slider().get_labelHeight();
        _row->set_padding(roomForLabel);
    }
    SliderBetweenButtons::draw();
}

void wireKorvaSlider(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        theme.set<CustomStepsSlider>(steppedSliderLook);
        theme.set<KorvaSlider>(KorvaSlider::KORVA_SLIDER_DEFAULT_STYLE_NAME, [](KorvaSlider&) {});
        theme.set<KorvaSlider>(KorvaSlider::KORVA_SLIDER_MARKET_DELIVERY_STYLE_NAME,
                               formattedSliderLook<DeliveryMinutesFormatter>);
        theme.set<KorvaSlider>(KorvaSlider::KORVA_SLIDER_MARKET_RATIO_STYLE_NAME,
                               formattedSliderLook<MarketRatioFormatter>);
    });
}

}  // namespace korvadia
