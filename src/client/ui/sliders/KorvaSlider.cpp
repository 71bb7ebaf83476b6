/*
 * Puts an amount slider with custom steps between two arrows that can be held. Callers speak in
 * amounts, which setRange() turns into slider positions, while the arrows move the position
 * directly. Until initialize() has run, a value that is set waits in _earlyValue and no CHANGE is
 * passed on. The looks registered at the end choose the value formatter by style name.
 */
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

// The slider passed here must be a CustomStepsSlider, as slider() casts to it unchecked. The base
// is built before the members, so both ends can already be read from the slider.
KorvaSlider::KorvaSlider(std::string styleName, const std::optional<CompositeSliderData>& scale)
    : SliderBetweenButtons(sliderArrow("BACKGROUND_BLUE BORDER_GOLD_THIN IS_SQUARE ICON_MINUS"),
                           make<CustomStepsSlider>(scale),
                           sliderArrow("BACKGROUND_BLUE BORDER_GOLD_THIN IS_SQUARE ICON_PLUS"), std::move(styleName)),
      _minimum(slider().compositeValueAt(slider().get_minimum())),
      _maximum(slider().compositeValueAt(slider().get_maximum())) {
    follow(*_less, _holdLess, -1);
    follow(*_more, _holdMore, 1);
}

void KorvaSlider::initialize() {
    SliderBetweenButtons::initialize();
    // Empties _earlyValue, so that get_currentValue() reads the slider from now on. _isShown is
    // still false here, which keeps a CHANGE caused by this value from bubbling.
    if (const auto value = std::exchange(_earlyValue, {})) slider().setExternalValueForCompositeSlider(*value);
    _isShown = true;
}

void KorvaSlider::setRange(double minimum, double maximum) {
    _minimum = minimum;
    _maximum = maximum;
    // Both ends are stored even if they are crossed, so they can be set one after the other. From
    // 0 to 10, set_minimum(50) leaves the slider alone, and set_maximum(100) then applies 50 to
    // 100.
    if (minimum <= maximum) slider().setRange(slider().positionOf(minimum), slider().positionOf(maximum));
}

void KorvaSlider::set_currentValue(double value) {
    if (_isShown)
        slider().setExternalValueForCompositeSlider(value);
    else
        _earlyValue = value;
}

void KorvaSlider::onChange() {
    if (_isShown) SliderBetweenButtons::onChange();
}

void KorvaSlider::follow(Button& arrow, Hold& hold, int direction) {
    // Emplacing ends the helper of the former arrow, if there was one. The new one takes over the
    // current long press setting.
    hold.emplace(arrow).isLongPressEnabled = _isLongPressEnabled;
    // The direction is -1 or 1, so 3 units from the left arrow lower the slider's value by 3.
    hold->triggered.add(
        this, [this, direction](int units) { slider().setValueIgnoreSteps(slider().get_value() + direction * units); });
}

// Swaps an arrow and carries over its label and enabled state. The same style name keeps the
// arrow, and with it a hold in progress.
void KorvaSlider::replace(Button*& arrow, Hold& hold, int direction, std::string styleName) {
    if (styleName == arrow->get_styleName()) return;
    const auto next = sliderArrow(std::move(styleName));
    next->set_label(arrow->get_label());
    next->set_isEnabled(get_isEnabled());
    // Must come before the old arrow is removed, so that the helper never outlives its button.
    follow(*next, hold, direction);
    // Taking the old arrow's index keeps the order of the row: minus, slider, plus.
    addChildAt(next, childIndex(arrow));
    std::exchange(arrow, next.get())->removeFromParent(true);
}

void KorvaSlider::set_isLongPressEnabled(bool isEnabled) {
    _isLongPressEnabled = _holdLess->isLongPressEnabled = _holdMore->isLongPressEnabled = isEnabled;
}

void KorvaSlider::set_isValueLabelEnabled(bool isEnabled) {
    slider().set_isValueLabelEnabled(isEnabled);
    invalidate(STYLES);
}

void KorvaSlider::draw() {
    // Makes room for the value label above the row. The padding has to be set before the base
    // draws, since that lays out the row.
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
