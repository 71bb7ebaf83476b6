/*
 * Keeps a tile with a chosen amount for each unit and lays a check box for all of them beside or
 * below the grid. While the player chooses, the amounts live in the tiles; get_units copies them
 * into the records. Each change of a tile leads to onSelectionValueChanged, which updates the
 * check box and reports when the choice turns from none to some or back. The check box works the
 * other way, through selectAll. When units are only looked at, there are pictures instead of
 * tiles, and the list of choices stays empty.
 */
#include "widgets/units/UnitSelectionContainer.h"

#include <algorithm>

#include "models/units/DataUnits.h"
#include "models/units/UnitsHelper.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

UnitSelectionContainer::UnitSelectionContainer() : UnitGrid(0.9, glowText(TextFormatPool::getCalibriDefaultText())) {
    on(SelectAllUnitsCheckbox::CHECKBOX_TRIGGERED, this, &UnitSelectionContainer::selectAll);
}

void UnitSelectionContainer::set_selectable(bool isSelectable) {
    _isSelectable = isSelectable;
    if (isSelectable || !_checkbox) return;
    // The member is null before the check box is removed, so code that runs meanwhile takes the
    // path without one.
    std::exchange(_checkbox, nullptr)->removeFromParent(true);
    invalidate(DATA);
}

void UnitSelectionContainer::set_displayCheckbox(bool isShown) {
    // Does nothing while the units are not selectable, so set_selectable(true) has to come before
    // this call.
    if (!isShown || !_isSelectable || _checkbox) return;
    _checkbox = add<SelectAllUnitsCheckbox>();
    _checkbox->set_name("selectAll");
    invalidate(DATA);
}

void UnitSelectionContainer::updateData(const Units& units) {
    // The choices point to tiles that clearElements removes, so they go first.
    _choices.clear();
    clearElements(_noUnits);
    if (_checkbox) _checkbox->set_isSelected(false);  // changes no choice, as there are no tiles now
    for (auto& unit : units) {
        if (_isSelectable)
            addTile(unit);
        else
            addPicture(*unit, *TextFormatPool::getDefaultText(TextAlign::right));
    }
    // All new tiles start without a choice, so this reports the loss of an earlier one.
    onSelectionValueChanged();
}

void UnitSelectionContainer::addTile(const Ref<AUnitVo>& unit) {
    auto tile = make<AmountSelection>(unit->textureId);
    tile->set_amountText(std::to_string(unit->total));
    tile->set_gap(0);
    tile->set_payload(unit);
    if (unit->total == 0) {
        tile->set_alpha(0.5);
        tile->allow(Flaw::faint);
        tile->set_touchable(_areNonExistingUnitsSelectable);
    }
    tile->on(AmountSelection::SELECTION_VALUE_CHANGED, this, &UnitSelectionContainer::onSelectionValueChanged);
    _choices.push_back({unit, tile.get()});
    addElement(tile);
}

// Each tile keeps its kind of units, so that a footer that is open for a tile goes on.
void UnitSelectionContainer::refresh(const Units& units) {
    // Whether a kind is empty belongs to the comparison, as addTile makes empty kinds faint and
    // may lock them, which the quick path below does not redo.
    const auto isSameKind = [](const Choice& choice, const Ref<AUnitVo>& unit) {
        return choice.unit->id == unit->id && (choice.unit->total == 0) == (unit->total == 0);
    };
    // Number and order must match too, since the loop pairs tiles and units by index.
    if (std::ranges::equal(_choices, units, isSameKind)) {
        for (std::size_t i = 0; i < units.size(); ++i) {
            _choices[i].unit = units[i];
            _choices[i].tile->set_payload(units[i]);
            _choices[i].tile->set_amountText(std::to_string(units[i]->total));
            // The choice never exceeds the new total: 8 chosen with 5 left become 5.
            _choices[i].tile->set_value(std::min(_choices[i].tile->get_value(), units[i]->total));
        }
        return;
    }
    // Read before updateData, which drops the tiles and with them the amounts.
    const UnitCounts chosen = UnitsHelper::getCounts(get_units());
    updateData(units);
    choose(chosen);
}

// The choice

UnitGrid::Units UnitSelectionContainer::get_units() const {
    Units chosen;
    for (auto& [unit, tile] : _choices) {
        // Written for every unit, also those left out of the result, so that no record keeps a
        // count from an earlier choice.
        unit->count = tile->get_value();
        if (unit->count > 0) chosen.push_back(unit);
    }
    return chosen;
}

void UnitSelectionContainer::choose(std::string_view unitId, int count) {
    // Asking for more than there are takes all; an id that is not shown is passed over.
    for (auto& [unit, tile] : _choices)
        if (unit->id == unitId) tile->set_value(std::min(count, unit->total));
}

void UnitSelectionContainer::choose(const UnitCounts& counts) {
    for (const auto& [unitId, count] : counts) choose(unitId, count);
}

bool UnitSelectionContainer::get_checkBoxStatus() const { return _checkbox && _checkbox->get_isSelected(); }

void UnitSelectionContainer::toggleCompleteSelection() {
    // With a check box, the choice follows from its own event, which the constructor ties to
    // selectAll.
    if (_checkbox)
        _checkbox->set_isSelected(!get_checkBoxStatus());
    else
        selectAll(!isFullySelected());
}

void UnitSelectionContainer::selectAll(bool isSelected) {
    // A total can be negative when the number is unknown; such a kind gets 0.
    for (auto& [unit, tile] : _choices) tile->set_value(isSelected ? std::max(0, unit->total) : 0);
}

// Totals of 0 and 5 with values of 0 and 5 are full. The second test keeps a list of only empty
// kinds, or no kinds, from counting as full.
bool UnitSelectionContainer::isFullySelected() const {
    return std::ranges::all_of(_choices, [](auto& choice) { return choice.tile->get_value() >= choice.unit->total; }) &&
           std::ranges::any_of(_choices, [](auto& choice) { return choice.unit->total > 0; });
}

bool UnitSelectionContainer::isAnyUnitSelected() const {
    return std::ranges::any_of(
        _choices, [](auto& choice) { return choice.tile->get_value() > 0 && !as<UnitHeroVo>(choice.unit); });
}

void UnitSelectionContainer::onSelectionValueChanged() {
    // Set without an event: otherwise lowering one tile would untick the box, and selectAll would
    // then clear the other tiles as well.
    if (_checkbox) _checkbox->setSelectedWithoutChangeDispatchTo(isFullySelected());
    const bool isAny = isAnyUnitSelected();
    // Reported only when the state flips; going from 3 to 7 units sends nothing.
    if (std::exchange(_wasAnyUnitSelected, isAny) != isAny) bubble(SELECTION_STATE_CHANGED, isAny);
}

// Drawing

void UnitSelectionContainer::draw() {
    UnitGrid::draw();
    if (_choices.empty() || !isInvalid(DATA)) return;
    if (_checkbox) registerForGuidance(*this, GuideViewNames::UNIT_SELECTION_CONTAINER);
    for (auto& [unit, tile] : _choices)
        if (unit->id == DataUnits::SWORD && unit->total > 0)
            registerForGuidance(*tile, GuideViewNames::CONQUER_FARMTOWN_SWORDMAN_SELECTION);
}

// The check box stands behind the last tile if there is room, otherwise below the grid.
double UnitSelectionContainer::refreshLayout() {
    // Goes first, as it places the tiles and sets _spacing, and both are needed below.
    const double height = UnitGrid::refreshLayout();
    if (!_checkbox) return height;
    _checkbox->set_visible(!_elements.empty());
    if (_elements.empty()) return height;

    const Control& last = *_elements.back();
    const double behind = last.get_rightEdgePosition() + _spacing;
    // Drops the width given by the last layout, so that the box is measured at its natural size.
    _checkbox->set_width(NOT_SET);
    _checkbox->validate();
    // With a width of 500, a spacing of 33 and a last tile ending at 366, the box would start at
    // 399: one 90 wide fits, one 110 wide goes below.
    if (behind + _checkbox->get_width() < get_width())
        _checkbox->place(behind, last.get_y());
    else
        _checkbox->place(_spacing, height + _spacing);
    // The box gets the rest of the line from where it stands, and is validated again because its
    // height may change with its width.
    _checkbox->set_width(get_width() - _checkbox->get_x());
    _checkbox->validate();
    return std::max<double>(height, _checkbox->get_bottomEdgePosition());
}

}  // namespace korvadia
