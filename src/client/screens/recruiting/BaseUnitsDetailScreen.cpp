/*
 * Shows a unit with its values and lets the player choose how many to order. `set_selectedUnit`
 * passes the unit to `set_data`, and `refreshData` fills the parts from it. The slider holds the
 * chosen amount: the field and the buttons write to it, and `showAmount` carries its value back to
 * the field and the totals. `_hasAmount` tells whether that value belongs to the current unit or
 * still has to be suggested.
 */
#include "screens/recruiting/BaseUnitsDetailScreen.h"

#include "foundation/dates/DateUtils.h"
#include "screens/recruiting/RecruitingBuildings.h"
#include "ui/WidgetTools.h"
#include "ui/captions/IconWithMultilineGlowText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/choices/NumberField.h"
#include "ui/sliders/ExtendedSlider.h"
#include "widgets/resources/ResourcesWithAvailabilityHighlightUi.h"
#include "widgets/units/UnitDetailsGrids.h"

namespace korvadia {

BaseUnitsDetailScreen::BaseUnitsDetailScreen(bool isGround) : _isGround(isGround) {
    // The total price comes first, so that it is visible on a phone when the player taps "Train".
    _totals = _parts->add<ResourcesWithAvailabilityHighlightUi>("favor-resources", true, false);
    _totals->set_height(scaled(102));
    addAmountControls();
    _requirements = _parts->add(glowText(TextFormatPool::getDefaultText(TextAlign::left, TextFormatPool::RED)));
    _requirements->set_wordWrap(true);
    _parts->add<AssetLoadedScale3Image>("line_1");
    _parts->add(glowText(TextFormatPool::getDefaultText(TextAlign::center), _gettext("Unit details - base values")))
        ->set_wordWrap(true);
    _gridGroup = _parts->add<LayoutGroup>(column(0));
    _passive = _parts->add<IconWithMultilineGlowText>();
    _passive->set_iconTextureName(UnitsHelper::ICON_PASSIVE_ABILITY);
    _passive->set_gap(10);

    _actionButton->set_label(_gettext("Train or recruit units|Train"));
    _actionButton->on(TRIGGERED, this, [this] { onOrderUnits.dispatch(get_amount(), _unit); });
}

void BaseUnitsDetailScreen::addAmountControls() {
    _amountControls = _parts->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::center}));
    auto* numbers = _amountControls->add<LayoutGroup>(row({.gap = scaled(30), .across = Align::center}));
    auto* none = numbers->add<KorvaButton>("0", KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
    _field = numbers->add<NumberField>();
    _maxButton = numbers->add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
    for (Control* part : std::initializer_list<Control*>{none, _field, _maxButton})
        part->resize(scaled(143), scaled(69));
    _amountControls->add<AssetLoadedImage>("subscreen_ornament_1");
    auto* slider = _amountControls->add<ExtendedSlider>();
    slider->set_gap(scaled(25));
    slider->set_width(scaled(486));
    _slider = slider->get_slider();
    _slider->set_step(1);

    none->on(TRIGGERED, this, [this] { _slider->set_value(0); });
    _maxButton->on(TRIGGERED, this, [this] { _slider->set_value(_slider->get_maximum()); });
    // Field and slider answer each other's changes. The circle ends because `showAmount` writes to
    // the field only if its text differs.
    _field->on(CHANGE, this, &BaseUnitsDetailScreen::onAmountTyped);
    _field->on(FOCUS_OUT, this, &BaseUnitsDetailScreen::showAmount);  // it may be empty
    _slider->on(CHANGE, this, &BaseUnitsDetailScreen::showAmount);
}

void BaseUnitsDetailScreen::setProperty(std::string_view name, const Value& value) {
    // Names that `to` does not take go on to the base class.
    if (!value.to("selectedUnit", name, this, &BaseUnitsDetailScreen::set_selectedUnit))
        OfferDetailScreen::setProperty(name, value);
}

void BaseUnitsDetailScreen::set_selectedUnit(Ref<AUnitVo> unit) {
    if (!unit || unit == _unit) return;
    // A new object with the same id, as `update` brings it, keeps the chosen amount; another unit
    // starts afresh.
    if (_unit && _unit->id != unit->id) _hasAmount = false;
    _unit = unit;
    set_data(unit);
}

void BaseUnitsDetailScreen::set_favorCostModifier(int percentLess) {
    // More than 100 percent would make the favor in `showTotals` negative.
    change(_favorDiscount, std::clamp(percentLess, 0, 100));
}

void BaseUnitsDetailScreen::update(const Value& recruitList) {
    // The value must hold a `RecruitListVo`. If the shown unit is not in it, the old data stays.
    for (const auto& unit : recruitList.object<RecruitListVo>()->units)
        if (_unit && unit->id == _unit->id) return set_selectedUnit(unit);
}

void BaseUnitsDetailScreen::refreshData() {
    showOffer(_unit->name, _unit->textureId, _unit->description);
    _picture->set_amountText(std::to_string(_unit->count));
    // The grids are built anew only when the id changes; fresh data for the same unit leaves them
    // as they are.
    if (std::exchange(_unitInGrids, _unit->id) != _unit->id) setUnitDetailItems();
    _passive->set_text(_gettext("PASSIVE:") + " " + _unit->passive);
    setShown(*_passive, !_unit->passive.empty());
    _requirements->set_text(_unit->get_isBuildable() ? shortageFor(*_unit, _availablePopulation)
                                                     : missingRequirementsOf(*_unit));
    setShown(*_requirements, !isRecruitable());
    setShown(*_amountControls, isRecruitable());
    set_hasButton(isRecruitable());
    // The totals read the slider, so its range and value must be settled first.
    refreshRange();
    showTotals();
}

void BaseUnitsDetailScreen::setUnitDetailItems() {
    // `_grids` points to children of `_gridGroup`, so it is emptied with the group;
    // `refreshLayout` would otherwise use removed grids.
    _grids.clear();
    _gridGroup->removeChildren(true);
    addGrid(make<UnitTypeDetailsGrid>(UnitsHelper::getUnitTypesCount(*_unit)),
            UnitsHelper::getTypeUnitDetails(*_unit, _isGround));
    // The unit's class must fit the screen. If it does not, a message is raised and only the grid
    // with the unit's type is shown.
    if (const auto soldier = as<UnitGroundVO>(_unit); soldier && _isGround)
        addGrid(make<UnitDetailsGrid>(6), UnitsHelper::getGroundUnitDetails(*soldier));
    else if (const auto ship = as<UnitNavalVo>(_unit); ship && !_isGround)
        addGrid(make<SmallUnitDetailsGrid>(), UnitsHelper::getNavalUnitDetails(*ship));
    else if (_isGround)
        bubble(SENTRY_MESSAGE,
               "BarracksUnitsDetailScreen has selected unit, which is no UnitGroundVO but: " + _unit->id);
    else
        bubble(SENTRY_MESSAGE, "HarbourUnitsDetailScreen has selected unit, which is no UnitNavalVo but: " + _unit->id);
}

void BaseUnitsDetailScreen::addGrid(Ref<BaseUnitDetailsGrid> grid, UnitsHelper::Details rows) {
    grid->setUnitDetailItems(std::move(rows));
    _grids.push_back(_gridGroup->add(grid));
}

void BaseUnitsDetailScreen::refreshLayout() {
    OfferDetailScreen::refreshLayout();
    // If `scaled` changes nothing, a visible width of 500 gives 106 for the values and 500 - 106 -
    // 10 = 384 for the rest.
    const int values = scaled(106);
    for (auto* grid : _grids) grid->setBoundaries(values, static_cast<int>(_visibleRect.width) - values - scaled(10));
}

// The amount

int BaseUnitsDetailScreen::get_amount() const { return boundedInt(_slider->get_value()); }

BaseUnitsDetailScreen::Amounts BaseUnitsDetailScreen::get_choice() const {
    // The shown unit's amount replaces its earlier one only if one was set; otherwise the slider's
    // value may still be another unit's.
    Amounts amounts = _earlierAmounts;
    if (_hasAmount) amounts[_unit->id] = get_amount();
    return amounts;
}

void BaseUnitsDetailScreen::refreshRange() {
    const int most = isRecruitable() ? _unit->maxBuildableAmount : 0;
    const auto earlier = _earlierAmounts.find(_unit->id);
    // The current choice wins, then the amount from an earlier visit, then half of what is
    // possible, rounded up: 7 gives 7 - 3 = 4. An earlier 10 is cut to 7 below.
    const int wanted = _hasAmount ? get_amount() : earlier != _earlierAmounts.end() ? earlier->second : most - most / 2;
    const int amount = std::min(wanted, most);
    // With nothing to recruit, `_hasAmount` stays false, so that a suggestion still follows once
    // the unit can be recruited.
    const bool isNew = !_hasAmount && most > 0;
    _hasAmount = _hasAmount || isNew;
    // The range goes first, so that the new amount lies within it when it is set.
    _slider->setRange(0, most);
    _slider->set_value(amount);
    _maxButton->set_label(std::to_string(most));
    // As many characters as the maximum has digits: 250 allows 3.
    _field->set_maxChars(static_cast<int>(std::to_string(most).size()));
    if (isNew) _field->awaitTyping();
}

void BaseUnitsDetailScreen::onAmountTyped() {
    // An empty field is left alone while the player types; `showAmount` fills it when the focus
    // leaves.
    if (_field->get_text().empty()) return;
    _slider->set_value(std::min<double>(_field->get_number(), _slider->get_maximum()));
    // Needed even if the slider does not move: at a maximum of 50 with the slider already there, a
    // typed 99 must still turn into 50.
    showAmount();
}

void BaseUnitsDetailScreen::showAmount() {
    if (_field->get_text() != std::to_string(get_amount())) _field->set_number(get_amount());
    showTotals();
}

void BaseUnitsDetailScreen::showTotals() {
    if (!_unit) return;
    // A unit that cannot be recruited shows the price of one.
    const double amount = isRecruitable() ? get_amount() : 1;
    // Multiplied as a double, so that a large product does not overflow an int before it is
    // bounded.
    const auto forAll = [amount](int one) { return boundedInt(amount * one); };
    const ResourcesVo& price = *_unit->resources;
    const auto total = make<ResourcesVo>(forAll(price.get_wood()), forAll(price.get_stone()), forAll(price.get_iron()));
    total->population = forAll(_unit->population);
    // The discount applies to the sum, so rounding happens once and not per unit: 3 units at 25
    // with 10 percent less come to 6750 / 100 = 67.5 before it.
    total->favor = divideUp(amount * _unit->favor * (100 - _favorDiscount), 100);
    _totals->set_labelStrings(total->getResourceLabels("favor-resources"));
    _totals->set_time(DateUtils::convertSecondsToFormattedString(amount * _unit->buildTime));
    _actionButton->set_isEnabled(get_amount() > 0);
}

}  // namespace korvadia
