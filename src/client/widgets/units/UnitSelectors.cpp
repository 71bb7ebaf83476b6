/*
 * Ties a unit's picture, as a button, to a field or a tick that shows the same amount. The amount
 * is stored in the unit's record. Input by the player goes through choose, which stores, shows and
 * reports it; set_selectedAmount stores it without an event and leaves the showing to the next
 * draw.
 */
#include "widgets/units/UnitSelectors.h"

#include "controls/ToggleButton.h"
#include "ui/buttons/BevelButton.h"
#include "ui/choices/NumberField.h"

namespace korvadia {

BaseUnitSelector::BaseUnitSelector(Ref<AUnitVo> unit, const char* bevel)
    : LayoutGroup(column({.gap = scaled(10), .across = Align::stretch})) {
    set_unitData(std::move(unit));
    _pressedImage->set_alpha(0.5);
    add<BevelButton>(bevel, _image, _pressedImage)->on(TRIGGERED, this, [this] {
        const int total = get_unitData()->total;
        // A partial choice is completed first: with 3 of 5 chosen, one tap gives 5 and the next 0.
        choose(get_selectedAmount() < total ? total : 0);
    });
}

void BaseUnitSelector::set_unitData(Ref<AUnitVo> unit) {
    // Both states of the button share one record, so they show the same unit.
    for (auto& image : {_image, _pressedImage}) image->set_unitData(unit);
    invalidate(DATA);
}

void BaseUnitSelector::set_selectedAmount(int amount) {
    // With a total of 5, 8 becomes 5 and -2 becomes 0. The outer max also turns a negative total
    // into 0.
    get_unitData()->count = std::max(0, std::min(amount, get_unitData()->total));
    invalidate(DATA);
}

void BaseUnitSelector::choose(int amount) {
    set_selectedAmount(amount);
    showAmount();
    bubble(SELECTION_UPDATED);
}

void BaseUnitSelector::draw() {
    // The base constructor sets the unit before the subclass has its field or tick, so the amount
    // is not shown until here.
    if (isInvalid(DATA)) showAmount();
    LayoutGroup::draw();
}

StandardUnitSelector::StandardUnitSelector(Ref<AUnitVo> unit)
    : BaseUnitSelector(std::move(unit), BevelButton::BLUE_BEVEL), _field(add<NumberField>()) {
    _field->set_maxWidth(scaled(90));  // so that the picture decides the selector's width
    // A number above the total is cut by choose, which then writes the cut value back into the
    // field.
    _field->on(TextInput::TEXT_EDITED, this, [this] { choose(_field->get_number()); });
}

void StandardUnitSelector::set_isTextInputEnabled(bool isEnabled) { _field->set_isEnabled(isEnabled); }

void StandardUnitSelector::showAmount() { _field->set_number(get_selectedAmount()); }

HeroUnitSelector::HeroUnitSelector(Ref<AUnitVo> unit)
    : BaseUnitSelector(std::move(unit), BevelButton::BROWN_BEVEL), _tick(add<CheckBox>()) {
    _tick->set_align(Align::center);
    _tick->on(TRIGGERED, this, [this] { choose(_tick->get_isSelected() ? get_unitData()->total : 0); });
}

void HeroUnitSelector::showAmount() { _tick->set_isSelected(get_selectedAmount() > 0); }

}  // namespace korvadia
