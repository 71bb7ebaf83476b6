/*
 * Shows the units to choose from and derives load, travel time and the button's state from the
 * choice. New data pass through `refreshData`, which picks a waiting choice or the present one and
 * applies it with `choose`. That, the footer and the checkbox all end in `onUnitDetailsChanged`,
 * the one place where the selection is read from the grid and the results are renewed.
 */
#include "screens/cities/UnitSelectionScreen.h"

#include <algorithm>

#include "models/units/UnitsHelper.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/times/TravelTimes.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/units/TransportLoad.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

static bool isShip(const Ref<AUnitVo>& unit) { return bool(as<UnitNavalVo>(unit)); }

UnitSelectionScreen::UnitSelectionScreen() {
    _grid = _parts->add<UnitSelectionContainer>();
    _grid->set_displayCheckbox(true);
    _load = _parts->add<TransportLoad>(true);
    _labels = _parts->add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
    _times = _labels->add<TravelTimes>();
    // Works before any data, as `_attackData` starts as an empty object; with no units selected,
    // it hides the labels.
    updateLabels();

    _grid->on(TRIGGERED, this, &UnitSelectionScreen::onTileTriggered);
    on(SelectAllUnitsCheckbox::CHECKBOX_TRIGGERED, this, &UnitSelectionScreen::onUnitDetailsChanged);
    _footer->on(CHANGE, this, &UnitSelectionScreen::onUnitDetailsChanged);
}

DurationLabel* UnitSelectionScreen::addLabel(Ref<DurationLabel> label) {
    label->set_lineVisibility(true);
    return _labels->add(std::move(label));
}

// The `{}` for `set_choice` is an empty `AttackVo`, not an empty optional. So a choice is waiting,
// and the next data count as new in `refreshData`.
void UnitSelectionScreen::dropData() {
    set_data({});
    set_choice({});
    closeFooter();
    enableOrDisableBottomButton();
}

void UnitSelectionScreen::refreshData() {
    _attackData = _data.object<AttackData>();
    setShown(*_parts, true);
    closeFooter();
    // A waiting choice marks a fresh start, as with the very first data: the grid is rebuilt and
    // scrolled to the top. Without one, the grid is refreshed and the present choice applied
    // again. `std::exchange` empties the waiting choice, so it is used once.
    const bool isNew = _nextChoice.has_value();
    const AttackVo choice = isNew ? *std::exchange(_nextChoice, {}) : get_choice();
    isNew ? _grid->updateData(_attackData->units) : _grid->refresh(_attackData->units);
    if (isNew) _contentContainer->resetVerticalScrollPosition();  // the units may be fewer after troops were sent
    choose(choice);
}

// The choice

AttackVo UnitSelectionScreen::readChoice() const {
    AttackVo choice;
    // Reads the stored selection, not the grid, so it is as recent as the last
    // `onUnitDetailsChanged`.
    choice.units = UnitsHelper::getCounts(_selectedUnits);
    choice.usesPortal = isPortalAttack() || isPortalSupport();
    return choice;
}

void UnitSelectionScreen::choose(const AttackVo& choice) {
    _grid->choose(choice.units);
    onUnitDetailsChanged();
}

void UnitSelectionScreen::onTileTriggered(Ref<Counted>, Event& event) {
    // Both casts may give null, for an event from something other than a tile or a tile without a
    // unit; then no footer opens.
    auto* const tile = dynamic_cast<AmountSelection*>(event.target);
    if (const auto unit = tile ? as<AUnitVo>(tile->get_payload()) : nullptr)
        chooseAmount(*tile, unit->textureId, unit->total);
}

void UnitSelectionScreen::closeFooter() {
    if (!_footer->get_isClosingOrClosed()) _footer->hide();
}

// The results of the choice

void UnitSelectionScreen::onUnitDetailsChanged() {
    // The order matters: the duration needs the selection and `_isNaval`, the additional
    // calculations can use the duration, and the labels and the obstacle depend on what came
    // before.
    _selectedUnits = _grid->get_units();
    _isNaval = std::ranges::any_of(_selectedUnits, isShip);
    calculateLongestUnitDuration();
    doAdditionalCalculations();
    updateLabels();
    enableOrDisableBottomButton();
}

void UnitSelectionScreen::enableOrDisableBottomButton() {
    // Without data the button is off whatever is selected, which is what blocks sending after
    // `dropData`.
    _data.isNone() ? _bottomButton->set_isEnabled(false) : set_obstacle(obstacle(), warning());
}

// If the troops go by ship, only the ships count, as all other units are aboard.
void UnitSelectionScreen::calculateLongestUnitDuration(bool isAttackWithAtalanta) {
    const auto timeOf = [&](const AUnitVo& unit) {
        if (isAttackWithAtalanta) return boundedInt(unit.durationWithHero);
        return UnitsHelper::getTravelDuration(boundedInt(unit.duration), _selectedUnits, _gameWorldSpeed, _isNaval);
    };
    // If a ship takes 1200 seconds and a land unit 3000, the result is 1200; without the ship it
    // is 3000. With nothing selected it stays 0.
    int longest = 0;
    for (const auto& unit : _selectedUnits)
        if (isShip(unit) == _isNaval) longest = std::max(longest, timeOf(*unit));
    const bool usesPortal = isPortalAttack() || isPortalSupport();
    // A portal adds its own time: 1200 and 600 give 1800. The sum is made as a double and then
    // bounded, so that it can't overflow an int.
    _longestDuration = boundedInt(double(longest) + (usesPortal ? _olympusPortalTravelTime : 0));
}

void UnitSelectionScreen::updateLabels() {
    _load->show(_selectedUnits, _attackData->additionalCapacityForShips);
    _times->set_duration(_longestDuration);
    setShown(*_labels, !_selectedUnits.empty());
}

}  // namespace korvadia
