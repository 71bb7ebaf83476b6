/*
 * Turns one thumb position into opposite changes of two stocks. Below _neutral the left side
 * gains, above it the right, and the losing side gives two for each one gained.
 * set_predefinedValues derives the range and the neutral position from the stocks; a moved thumb
 * invalidates, and draw writes the new amounts. announce compares with the last known state, so
 * its signal marks only a change between neutral and not neutral.
 */
#include "ui/sliders/ExchangeSlider.h"

#include <cmath>

#include "stage/Image.h"
#include "ui/Kit.h"
#include "ui/boxes/TextWithBorder.h"
#include "ui/sliders/SliderButton.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

namespace {

class MarkedSlider : public Slider {
public:
    MarkedSlider() { set_step(1); }
    void set_marked(double value) { change(_marked, value); }

private:
    void draw() override {
        Slider::draw();
        const double range = get_maximum() - get_minimum(), thumb = get_thumb() ? get_thumb()->get_width() : 0;
        // The thumb's centre runs from half a thumb to the width less half a thumb, and the mark
        // must follow the same path. For a range of 0 to 10, a mark at 5, a width of 220 and a
        // thumb of 20, it is 10 + 0.5 * 200 = 110. An empty range puts the mark at the left end.
        const double middle = thumb / 2 + (range > 0 ? (_marked - get_minimum()) / range * (get_width() - thumb) : 0);
        _mark->place(std::round(middle - _mark->get_width() / 2), std::round((get_height() - _mark->get_height()) / 2));
    }

    double _marked = 0;
    DisplayObject* _mark = add<Quad>(scaled(6), scaled(44), TextFormatPool::YELLOW);
};

}  // namespace

DirectionalSlider::DirectionalSlider()
    : SliderBetweenButtons(sliderButton("city_selector_arrow_left"), make<MarkedSlider>(),
                           sliderButton("city_selector_arrow_right"), {}) {
    _less->set_name("less");
    _more->set_name("more");
    _less->on(TRIGGERED, this, [this] { _slider->set_value(_slider->get_value() - 1); });
    _more->on(TRIGGERED, this, [this] { _slider->set_value(_slider->get_value() + 1); });
}

void DirectionalSlider::set_neutralPosition(double position) {
    // The cast holds because the constructor hands a MarkedSlider to the base class.
    static_cast<MarkedSlider*>(_slider)->set_marked(position);
}

ExchangeSlider::ExchangeSlider() : LayoutGroup(make<AnchorLayout>()), _slider(add<DirectionalSlider>()) {
    for (Side* side : {&_left, &_right}) {
        side->absolute = add<TextWithBorder>();
        side->absolute->set_textFormat(TextFormatPool::getBiggerCalibriText(TextAlign::center));
        side->offset = add<TextWithBorder>();
        side->offset->anchor().top(scaled(30), _slider);
    }
    for (auto* box : {_right.absolute, _right.offset}) box->anchor().right(0);
    _slider->anchor().top(scaled(30), _left.absolute).percentWidth(88).centerX();
    _slider->set_gap(scaled(25));
    _slider->set_neutralPosition(_neutral);
    _slider->get_slider()->setRange(_neutral, _neutral);
    _slider->on(CHANGE, this, &ExchangeSlider::onChange);
}

void ExchangeSlider::set_boxWidth(int width) {
    for (Side* side : {&_left, &_right}) {
        side->absolute->resize(width, std::trunc(0.7 * width));
        side->offset->resize(width, std::trunc(0.5 * width));
    }
}

// An odd last coin can't be exchanged.
void ExchangeSlider::set_predefinedValues(int left, int right) {
    if (left == _left.stock && right == _right.stock) return;
    _left.stock = left;
    _right.stock = right;
    // Stocks of 10 and 7 give a neutral position of 7 / 2 + 1 = 4 and a range of 1 to 9. At 1 the
    // left gains 3 and the right loses 6, keeping its odd one; at 9 the left loses 10 and the
    // right gains 5. Negative stocks count as 0 here.
    _neutral = std::max(0, right) / 2 + 1;
    // With the thumb about to return to neutral, this makes announce see no change.
    _wasNeutral = true;
    const While resetting(_isResetting);
    _slider->set_neutralPosition(_neutral);
    _slider->get_slider()->setRange(1, _neutral + std::max(0, left) / 2);
    _slider->get_slider()->set_value(_neutral);
    invalidate(DATA);
}

int ExchangeSlider::position() const { return toInt(_slider->get_slider()->get_value()); }

void ExchangeSlider::onChange(Event& event) {
    // The thumb was moved by the reset and not by the player, so the event ends here.
    if (_isResetting) return event.stopAtOnce();
    invalidate(DATA);
    announce();
}

void ExchangeSlider::announce() {
    const bool isNeutral = position() == _neutral;
    if (std::exchange(_wasNeutral, isNeutral) != isNeutral) neutralPositionSignal.dispatch(isNeutral);
}

void ExchangeSlider::Side::show(int change) {
    // Widened before the addition, as the sum of two ints could overflow.
    absolute->set_text(std::to_string(std::int64_t{stock} + change));
    offset->set_visible(change != 0);
    offset->set_text((change > 0 ? "+" : "") + std::to_string(change));
    offset->set_textFormat(
        TextFormatPool::getCalibriDefaultText(TextAlign::center, change > 0 ? 0x28FF00 : TextFormatPool::RED));
}

void ExchangeSlider::draw() {
    _left.show(get_leftOffsetValue());
    _right.show(get_rightOffsetValue());
    LayoutGroup::draw();
    // Catches a change of position that came without onChange. If that has already announced it,
    // nothing is sent again.
    announce();
}

}  // namespace korvadia
