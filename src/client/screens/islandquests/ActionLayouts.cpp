/*
 * Joins the description of an island quest's side with the inputs for what the player gives: units
 * or resources. A layout receives the side, the stock and any travel times through setters, which
 * can come in any order, because each one works out its limits or its display again. A change of
 * the choice bubbles up as an event, after which obstacle() tells whether the choice will do and
 * get_dynamicData() hands it over. In the other direction, choose() puts a given choice into the
 * inputs.
 */
#include "screens/islandquests/ActionLayouts.h"

#include <algorithm>

#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/times/TravelTimes.h"
#include "widgets/amounts/ResourceAmounts.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

BaseProgressableActionLayout::BaseProgressableActionLayout(const Ref<IslandQuestProgressable>& side)
    : LayoutGroup(column({.gap = scaled(24), .across = Align::stretch})) {
    _card = add<SideCard>(side->side == side->SIDE_GOOD);
    _input = add<LayoutGroup>(column({.gap = scaled(24), .across = Align::stretch}));
    // Named with its class because a virtual call in a constructor can't reach an override anyway:
    // the parts of the derived class don't exist yet. The card and the input must be there before
    // it.
    BaseProgressableActionLayout::set_progressable(side);
}

void BaseProgressableActionLayout::set_progressable(const Ref<IslandQuestProgressable>& side) {
    _side = side;
    // The card replaces its description on each call, so the pointer must be renewed here; the old
    // one no longer points to a living layout.
    _description = _card->show(side);
    const bool isRunning = side->state == QuestState::RUNNING;
    // While the wait has not begun there is no progress to show, so the bar is hidden.
    if (isRunning && side->get_isTimeChallenge() && !side->get_hasWaitStarted()) _description->hideProgress();
    setShown(*_input, isRunning);
}

std::string BaseProgressableActionLayout::obstacle() const {
    // Only a wait that has begun is an obstacle. A time challenge whose wait has not started gives
    // an empty text.
    return _side->get_isTimeChallenge() && _side->get_hasWaitStarted() ? _gettext("The time is not up yet.") : "";
}

// Units

UnitsActionLayout::UnitsActionLayout(const Ref<IslandQuestProgressable>& side) : BaseProgressableActionLayout(side) {
    _ownUnits = _input->add<UnitSelectionContainer>();
    _ownUnits->set_title(_gettext("Your units"));
    _ownUnits->set_gap(scaled(16));
    _ownUnits->set_displayCheckbox(true);
    _ownUnits->on(AmountSelection::SELECTION_VALUE_CHANGED, this, &UnitsActionLayout::onChoice);
    _times = _input->add<TravelTimes>(false);
    setShown(*_times, false);
}

void UnitsActionLayout::set_unitList(const std::vector<Ref<AUnitVo>>& units) {
    _ownUnits->refresh(units);
    // The new list can reduce the choice, so the travel time is worked out again and listeners are
    // told.
    onChoice();
}

void UnitsActionLayout::set_unitRuntimes(UnitCounts secondsByUnit) {
    _unitRuntimes = std::move(secondsByUnit);
    onChoice();
}

void UnitsActionLayout::set_progressable(const Ref<IslandQuestProgressable>& side) {
    BaseProgressableActionLayout::set_progressable(side);
    onChoice();
}

std::string UnitsActionLayout::obstacle() const {
    return _ownUnits->isAnyUnitSelected() ? "" : _gettext("Select units");
}
ChallengeInput UnitsActionLayout::get_dynamicData() const { return {.units = _ownUnits->get_units()}; }
void UnitsActionLayout::choose(const ChallengeInput& choice) {
    // Units that are missing from the given choice must not keep their earlier amounts.
    _ownUnits->clearChoice();
    for (const auto& unit : choice.units) _ownUnits->choose(unit->id, unit->count);
}
int UnitsActionLayout::getMaxAmount(const AmountSelection& tile) const {
    const auto unit = as<AUnitVo>(tile.get_payload());
    // A tile whose payload is not a unit gets a maximum of 0.
    return unit ? unit->total : 0;
}

// Shows the travel time of the slowest unit, as soon as the times are known.
void UnitsActionLayout::onChoice() {
    // Units without a known time are passed over. With 600 and 900 seconds known and a third unit
    // unknown, 900 is shown; if the result stays 0, the line is hidden.
    int seconds = 0;
    for (const auto& unit : _ownUnits->get_units())
        if (const auto found = _unitRuntimes.find(unit->id); found != _unitRuntimes.end())
            seconds = std::max(seconds, found->second);
    _times->set_duration(seconds);
    setShown(*_times, seconds > 0);
    bubble(CHOICE_CHANGED);
}

// Goods

SpendResourcesActionLayout::SpendResourcesActionLayout(const Ref<IslandQuestProgressable>& side)
    : BaseProgressableActionLayout(side) {
    _amounts = _input->add<ResourceAmounts>();
    _amounts->on(AmountSelection::SELECTION_VALUE_CHANGED, this, &SpendResourcesActionLayout::onChoice);
}

void SpendResourcesActionLayout::set_progressable(const Ref<IslandQuestProgressable>& side) {
    // The base call comes first: it sets the side that the limits are taken from, and makes a new
    // description, which onChoice() then gives the preview.
    BaseProgressableActionLayout::set_progressable(side);
    limitChoice();
    onChoice();
}

void SpendResourcesActionLayout::set_currentlyAvailableResources(Ref<ResourcesVo> resources) {
    _available = std::move(resources);
    limitChoice();
}

void SpendResourcesActionLayout::limitChoice() {
    for (const std::string_view type : Resource::ALL) _amounts->limit(type, mostOf(type));
}

void SpendResourcesActionLayout::onChoice() {
    _description->preview(_amounts->get_resources());
    bubble(CHOICE_CHANGED);
}

std::string SpendResourcesActionLayout::obstacle() const {
    const ResourcesVo amounts = _amounts->get_resources();
    const bool isAny =
        std::ranges::any_of(Resource::ALL, [&](auto type) { return amounts.getResourceAmount(type) > 0; });
    return isAny ? "" : _gettext("Select an amount");
}

ChallengeInput SpendResourcesActionLayout::get_dynamicData() const { return {.resources = _amounts->get_resources()}; }
void SpendResourcesActionLayout::choose(const ChallengeInput& choice) {
    _amounts->set_resources(choice.resources);
    // Limiting after setting cuts a given choice down to what is available and still missing now.
    limitChoice();
}
// The tiles are named after their resource type, so the name serves as the key.
int SpendResourcesActionLayout::getMaxAmount(const AmountSelection& tile) const { return mostOf(tile.get_name()); }
int SpendResourcesActionLayout::mostOf(std::string_view type) const {
    // The smaller of need and stock: with 500 missing and 300 in stock it is 300, with 800 in
    // stock it is 500. The stock starts as a default record and not as null, so this also works
    // before the first stock arrives.
    return std::min(_side->get_missingResources()->getResourceAmount(type), _available->getResourceAmount(type));
}

// Provoked attacks

ProvokeAttackActionLayout::ProvokeAttackActionLayout(const Ref<IslandQuestProgressable>& side)
    : BaseProgressableActionLayout(side), _town(_input->add<Label>("", "BEIGE_TEXT MULTILINE ALIGN_CENTER")) {}

}  // namespace korvadia
