/*
 * Extends the choice of units by a hero, an attack type, strategies and a spell, and shows what
 * follows from them: booty, morale, and whether the attack arrives at night. Data comes in through
 * the setters and refreshData; readChoice collects the parts into an AttackVo, and choose puts
 * such a choice back into them. The travel time has to be calculated before the night check, which
 * depends on it. The bottom button sends the finished choice upwards as an event.
 */
#include "screens/cities/AttackScreen.h"

#include <algorithm>

#include "messages/ViewStates.h"
#include "models/units/UnitsHelper.h"
#include "ui/times/DurationLabel.h"
#include "widgets/heroes/HeroSelector.h"
#include "widgets/links/LinkItem.h"

namespace korvadia {

template <class Kind>
static AttackVariants allAs(AttackVariants variants) {
    // Constructing a Kind sets the texture for the type. Assigning it back keeps only the
    // AttackVariant part, which is enough, as the texture name belongs to it.
    for (auto& variant : variants) variant = Kind(variant);
    return variants;
}

AttackScreen::AttackScreen()
    : _booty(addLabel(make<DurationLabel>(_gettext("Maximum booty")))),
      _morale(addLabel(make<DurationLabel>(_gettext("Morale")))),
      _heroSelector(_parts->add<HeroSelector>()),
      _types(_parts->add<AttackVariantComponent>(_gettext("Attack type"))),
      _strategies(_parts->add<AttackVariantComponent>(_gettext("Strategies"), true)),
      _spells(_parts->add<PreSelectedSpellsComponent>()),
      _night(_parts->add<Label>(_gettext("Night bonus is active - defender's strength is doubled"),
                                "CALIBRI LIGHT_RED_TEXT MULTILINE ALIGN_CENTER")),
      _reservation(_bottom->add<LinkItem>()) {
    // These parts stay hidden until a setter or the data shows them. The spells aren't in the list
    // because they hide themselves while there are none.
    for (auto* const part :
         std::initializer_list<Control*>{_morale, _heroSelector, _types, _strategies, _night, _reservation})
        setShown(*part, false);
    _reservation->set_firstGap(scaledDown(10));
    _reservation->setPaddings({0, 0, scaled(10), 0});
    _reservation->set_hasArrow(false);
    _reservation->set_hasLine(false);
    _reservation->set_hasAutoWidth(true);
    // The player id is read at the tap, so the handler keeps working when the reservation changes.
    _reservation->on(TRIGGERED, this, [this] { raise(RESERVATION_INFO_TRIGGERED, _reservingPlayerId); });
    _spells->on(PreSelectedSpellsComponent::SPELL_SELECTED_TRIGGERED, this, &AttackScreen::enableOrDisableBottomButton);
}

// Needs _navVO, which must be set before this runs.
void AttackScreen::initializeComponents() {
    setShown(*_booty, _navVO->viewstateId != ViewStates::OLYMPUS_TEMPLE_DETAIL);  // a temple has no goods
    _bottomButton->set_label(isPortalAttack() ? _gettext("Attack Olympus") : _gettext("verb|Attack"));
}

void AttackScreen::set_heroesActive(bool areActive) { setShown(*_heroSelector, areActive); }

void AttackScreen::set_moraleActive(bool isActive) { setShown(*_morale, isActive); }

void AttackScreen::set_playerHero(Ref<PlayerHeroData> hero, int bootyCapacity) {
    // The hero is copied here first, as the last line moves the parameter away.
    _playerHero = hero;
    _heroBooty = bootyCapacity;
    _heroSelector->set_playerHero(std::move(hero));
}

void AttackScreen::set_reservationData(const std::optional<TownReservationData>& reservation) {
    setShown(*_reservation, reservation.has_value());
    if (!reservation) return;
    const bool isReleased = reservation->state == TownReservationData::ADDED;
    _reservingPlayerId = reservation->playerId;
    _reservation->set_isEnabled(!isReleased);
    _reservation->set_iconTextureId(reservation->get_screenTextureName());
    _reservation->set_valueText(isReleased ? _gettext("Released")
                                           : _gettext("Reserved for") + ": " + reservation->playerName);
}

void AttackScreen::set_favors(Favors favors) {
    _spells->set_favors(std::move(favors));
    // The favor can decide whether the selected spell is an obstacle, so the button is checked
    // again.
    enableOrDisableBottomButton();
}

void AttackScreen::set_currentServerTimeInMs(double now) {
    _now = now;
    // The time of arrival moves on with the clock, so the night bonus can start or end while the
    // player is still choosing.
    checkIfNightbonusIsActive();
    enableOrDisableBottomButton();
}

void AttackScreen::refreshData() {
    const AttackData& data = *_data.object<AttackData>();
    _morale->set_text(std::to_string(data.moraleAmount) + "%");
    _types->setData(allAs<AttackType>(data.attackTypes));
    _strategies->setData(allAs<AttackStrategy>(data.attackStrategies));
    // A single attack type leaves nothing to choose, so the types appear from two on. Strategies
    // are optional and appear from the first.
    setShown(*_types, data.attackTypes.size() > 1);
    setShown(*_strategies, !data.attackStrategies.empty());
    // The base class comes last, when the choosers already hold the new tiles.
    UnitSelectionScreen::refreshData();
}

void AttackScreen::refreshLayout() {
    UnitSelectionScreen::refreshLayout();
    // The base layout runs first, as the width is taken from its visible area.
    _reservation->set_maxWidth(_visibleRect.width);
}

// The choice

AttackVo AttackScreen::readChoice() const {
    AttackVo attack = UnitSelectionScreen::readChoice();
    attack.type = _types->getSelectedItem();
    attack.strategies = _strategies->getSelectedItems();
    // Without a chosen hero the type stays as the base class left it. An empty type is what choose
    // takes for no hero.
    if (isHeroChosen()) attack.heroType = _playerHero->heroType;
    attack.powerId = _spells->getPreSelectedSpellId();
    attack.isTargetInSameAlliance = _attackData->isTargetInSameAlliance;
    return attack;
}

void AttackScreen::choose(const AttackVo& attack) {
    // Each select replaces the earlier selection, so nothing of it remains, and an empty power id
    // deselects the spell.
    _types->select({attack.type});
    _strategies->select(attack.strategies);
    _heroSelector->set_isSelected(!attack.heroType.empty());
    _spells->select(attack.powerId);
    UnitSelectionScreen::choose(attack);
}

// The results of the choice

bool AttackScreen::isHeroChosen() const {
    // A hidden selector may still be selected, so visibility counts too: with heroes switched off,
    // the hero adds neither booty nor travel time.
    return _playerHero && _heroSelector->get_visible() && _heroSelector->get_isSelected();
}

void AttackScreen::calculateLongestUnitAttackDuration() {
    UnitSelectionScreen::calculateLongestUnitDuration(isHeroChosen() && _playerHero->heroType == "atalanta");
    // The attack is as slow as its slowest part: with units at 600 and a hero at 900, the duration
    // is 900. On a naval attack the hero's own time doesn't count. The base calculation must come
    // first, as this only raises its result.
    if (isHeroChosen() && !_isNaval) _longestDuration = std::max(_longestDuration, _attackData->heroDuration);
}

void AttackScreen::doAdditionalCalculations() {
    checkIfNightbonusIsActive();
    calculateBooty();
}

void AttackScreen::checkIfNightbonusIsActive() {
    // The clock is in milliseconds and the duration in seconds. At 1000000 with a duration of 90,
    // the arrival is checked at 1090000.
    setShown(*_night, _attackData->isNightAt(_now + _longestDuration * 1000.0));
}

void AttackScreen::calculateBooty() {
    // The sum is a double, so large armies can't overflow it, and it is bounded only for display.
    // A hero with 500 and 100 units that carry 64 each give 6900. Units that aren't a UnitGroundVO
    // add nothing.
    double booty = isHeroChosen() ? _heroBooty : 0;
    for (const auto& unit : _selectedUnits)
        if (const auto carrier = as<UnitGroundVO>(unit)) booty += double(carrier->count) * carrier->booty;
    _booty->set_text("~ " + std::to_string(boundedInt(booty)));
}

std::string AttackScreen::obstacle() const {
    // A hero or a single unit is enough to attack; if both are missing, the base class names the
    // obstacle. After that only a selected spell that costs too much stands in the way, and an
    // empty text means that nothing does.
    if (!isHeroChosen() && _selectedUnits.empty()) return UnitSelectionScreen::obstacle();
    return _spells->hasSelectedSpell() && !_spells->canCastSelectedSpell() ? _gettext("Not enough favor") : "";
}

void AttackScreen::onBottomButtonTriggered() { bubble(ATTACK_LAUNCHED, get_choice()); }

}  // namespace korvadia
