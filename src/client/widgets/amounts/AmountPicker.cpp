/*
 * Lets the player choose a number, with the slider as the one place that holds it. The field and
 * the two end buttons write to the slider, and its CHANGE brings the field up to date. While the
 * player types, that way back is blocked, so the text is not rewritten under the cursor.
 */
#include "widgets/amounts/AmountPicker.h"

#include "ui/Kit.h"
#include "ui/choices/NumberField.h"
#include "ui/sliders/ExtendedSlider.h"

namespace korvadia {

AmountPicker::AmountPicker(int width) : LayoutGroup(column({.gap = scaled(4), .across = Align::center})) {
    auto* const numbers = add<LayoutGroup>(row({.gap = scaled(30), .across = Align::center}));
    _least = numbers->add<Button>(ButtonWithLabelCropper::DEFAULT_RED);
    _input = numbers->add<NumberField>();
    _input->resize(scaled(200), scaled(69));
    _most = numbers->add<ButtonWithLabelCropper>(ButtonWithLabelCropper::DEFAULT_RED);
    // The field's 200 and two gaps of 30 take 260, so at a width of 546 each button gets 143.
    for (auto* end : {_least, _most}) end->resize(scaled((width - 260) / 2), scaled(69));
    add<AssetLoadedImage>("subscreen_ornament_1")->set_touchable(false);

    auto* const slider = add<ExtendedSlider>();
    slider->set_width(scaled(486));
    slider->set_gap(scaled(25));
    _slider = slider->get_slider();

    _least->on(TRIGGERED, this, [this] { _slider->set_value(_slider->get_minimum()); });
    _most->on(TRIGGERED, this, [this] { _slider->set_value(_slider->get_maximum()); });
    _slider->on(CHANGE, this, &AmountPicker::showAmount);
    _input->on(CHANGE, this, &AmountPicker::onTyped);
    _input->on(FOCUS_OUT, this, &AmountPicker::showAmount);
}

void AmountPicker::offer(int least, int most, int chosen) {
    _least->set_label(std::to_string(least));
    _most->set_label(std::to_string(most));
    _input->set_maxChars(static_cast<int>(std::to_string(most).size()));
    _slider->setRange(least, most);
    _slider->set_value(chosen);
    // Fills the field without relying on the slider to raise CHANGE.
    showAmount();
}

void AmountPicker::offerUpTo(int most) {
    // The old amount is read before `offer` changes the slider. A choice of 80 becomes 50 if
    // `most` is 50; if `most` is 0 the choice is forgotten, and a later 100 starts at 50.
    offer(std::min(1, most), most, std::exchange(_isChosen, most > 0) ? std::min(get_amount(), most) : most / 2);
    if (!std::exchange(_isOffered, true)) _input->awaitTyping();
}

void AmountPicker::set_choice(std::optional<int> amount) {
    _isChosen = amount.has_value();
    if (amount) offer(0, *amount, *amount);
}

int AmountPicker::get_amount() const { return toInt(_slider->get_value()); }

void AmountPicker::showAmount() {
    if (!_isTyping) _input->set_number(get_amount());
}

// Too small a number may be the beginning of a larger one, so it stays until the player leaves the field.
void AmountPicker::onTyped() {
    {
        const While typing(_isTyping);
        _slider->set_value(_input->get_number());
    }
    // With a maximum of 300, a typed 500 leaves the slider at 300, so the field is set back to
    // 300. This must come after the block, as `showAmount` does nothing while `_isTyping` is set.
    if (_input->get_number() > get_amount()) showAmount();
}

}  // namespace korvadia
