#include "screens/cities/UnitSelectionScreen.h"

#include <algorithm>

#include "models/units/UnitsHelper.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithText.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/times/ArrivalTimeLabel.h"
#include "ui/times/ServertimeLabel.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

UnitSelectionScreen::UnitSelectionScreen() {
    _grid = _parts->add<UnitSelectionContainer>();
    _grid->set_displayCheckbox(true);
    _capacityBar = _parts->add<ProgressBarWithText>("barracks-progress-bar-name");
    _capacityBar->set_touchable(false);

    _transporters = _parts->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
    _transporters->add<AssetLoadedScale3Image>("subscreen_h_line");
    auto* const counters = _transporters->add<LayoutGroup>(row({.gap = scaled(80), .along = Align::center}));
    _smallTransporters = counters->add<ImageWithText>("transporter_small", "0", TextFormatPool::getDefaultText());
    _bigTransporters = counters->add<ImageWithText>("transporter_large", "0", TextFormatPool::getDefaultText());
    for (auto* const counter : {_smallTransporters, _bigTransporters}) counter->set_gap(scaledDown(10));

    _labels = _parts->add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
    _travelTime = addLabel(make<DurationLabel>(_gettext("Travel time")));
    _arrival = static_cast<ArrivalTimeLabel*>(addLabel(make<ArrivalTimeLabel>(_gettext("Arrival"))));
    _serverTime = static_cast<ServertimeLabel*>(addLabel(make<ServertimeLabel>()));
    updateCapacityBar();
    updateLabels();

    _grid->on(TRIGGERED, this, &UnitSelectionScreen::onTileTriggered);
    _grid->on(SelectAllUnitsCheckbox::CHECKBOX_TRIGGERED, this, &UnitSelectionScreen::onAllSelected);
    on(SelectAllUnitsCheckbox::CHECKBOX_TRIGGERED, this, &UnitSelectionScreen::onUnitDetailsChanged);
    _footer->on(CHANGE, this, &UnitSelectionScreen::onUnitDetailsChanged);
}

DurationLabel* UnitSelectionScreen::addLabel(Ref<DurationLabel> label) {
    label->set_lineVisibility(true);
    return _labels->add(std::move(label));
}

void UnitSelectionScreen::set_currentServerTimeInMs(double now) {
    _arrival->onHeartbeat(now);
    _serverTime->onHeartbeat(now);
}

void UnitSelectionScreen::awaitData() {
    _isAwaitingData = true;
    enableOrDisableBottomButton();
}

void UnitSelectionScreen::refreshData() {
    _attackData = _data.object<AttackData>();
    _isAwaitingData = false;
    if (!_footer->get_isClosingOrClosed()) _footer->hide();
    _grid->updateData(_attackData->units);
    onUnitDetailsChanged();
}

// The choice

void UnitSelectionScreen::onTileTriggered(Ref<Counted>, Event& event) {
    auto* const tile = dynamic_cast<AmountSelection*>(event.target);
    if (const auto unit = tile ? as<AUnitVo>(tile->get_payload()) : nullptr)
        chooseAmount(*tile, unit->textureId, unit->total);
}

void UnitSelectionScreen::onAllSelected(bool areSelected) {
    if (_footer->get_visible())
        _footer->setCurrentValueNoAmountSelectionUpdate(areSelected ? _footer->get_maxAmount() : 0);
}

JsonValue UnitSelectionScreen::chosenUnits() const {
    return UnitsHelper::convertUnitVectorToParamsObject(_selectedUnits);
}

// What follows from it

void UnitSelectionScreen::onUnitDetailsChanged() {
    _selectedUnits = _grid->get_units();
    calculateAvailableCapacity();
    calculateLongestUnitDuration();
    calculateRequiredCapacity();
    doAdditionalCalculations();
    updateCapacityBar();
    updateLabels();
    enableOrDisableBottomButton();
}

void UnitSelectionScreen::calculateAvailableCapacity() {
    double room = 0;
    _isNaval = false;
    for (const auto& unit : _selectedUnits) {
        const auto ship = as<UnitNavalVo>(unit);
        if (!ship) continue;
        _isNaval = true;
        if (ship->get_isTransport())
            room += ship->count * (double(ship->capacity) + _attackData->additionalCapacityForShips);
    }
    _availableCapacity = boundedInt(room);
}

void UnitSelectionScreen::calculateRequiredCapacity() {
    double room = 0;
    for (const auto& unit : _selectedUnits) room += unit->get_requiredCapacity();
    _requiredCapacity = boundedInt(room);
}

// Where there are ships, the others are aboard.
void UnitSelectionScreen::calculateLongestUnitDuration(bool isAttackWithAtalanta) {
    int longest = 0;
    for (const auto& unit : _selectedUnits) {
        if (bool(as<UnitNavalVo>(unit)) != _isNaval) continue;
        longest = std::max(longest, isAttackWithAtalanta ? boundedInt(unit->durationWithHero)
                                                         : UnitsHelper::getTravelDuration(boundedInt(unit->duration),
                                                                   _selectedUnits, _gameWorldSpeed, _isNaval));
    }
    const bool usesPortal = isPortalAttack() || isPortalSupport();
    _longestDuration = boundedInt(double(longest) + (usesPortal ? _olympusPortalTravelTime : 0));
}

void UnitSelectionScreen::updateCapacityBar() {
    const bool fits = _requiredCapacity <= _availableCapacity;
    _capacityBar->set_alpha(_isNaval ? 1 : 0.4);
    _capacityBar->set_isEnabled(fits);
    _capacityBar->set_maximum(fits ? std::max(1, _availableCapacity) : 1);
    _capacityBar->set_value(fits ? _requiredCapacity : _isNaval);
    _capacityBar->set_text(_gettext("Capacity: %1s/%2s", _requiredCapacity, _availableCapacity));
}

void UnitSelectionScreen::updateLabels() {
    const auto shipsOf = [&](double capacity) {
        return std::to_string(capacity > 0 ? boundedInt(std::ceil(_requiredCapacity / capacity)) : 0);
    };
    _smallTransporters->set_text(shipsOf(_attackData->get_smallTransporterCapacity()));
    _bigTransporters->set_text(shipsOf(_attackData->get_bigTransporterCapacity()));
    _travelTime->set_duration(_longestDuration);
    _arrival->set_duration(_longestDuration);
    setShown(*_transporters, _isNaval);
    setShown(*_labels, !_selectedUnits.empty());
}

}  // namespace korvadia
