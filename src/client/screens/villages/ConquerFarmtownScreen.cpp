/*
 * Shows what a village demands and who defends it, and lets the player send units against it.
 * Village data arrive by signal, and refreshData spreads them over the summary, the defenders, the
 * tip and the player's units. A tap on a unit opens the footer for its amount; the bottom button
 * dispatches the selected units, which the mediator passes on to the model with the target id. A
 * choice from an earlier visit waits in _nextChoice until there are units to apply it to.
 */
#include "screens/villages/ConquerFarmtownScreen.h"

#include "foundation/texts/StringHelper.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/player/KeptChoices.h"
#include "models/units/DataUnits.h"
#include "models/units/GarrisonWatch.h"
#include "models/units/UnitsHelper.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

static constexpr const char* CENTRED = "CALIBRI BEIGE_TEXT MULTILINE ALIGN_CENTER";

ConquestSummary::ConquestSummary() : LayoutGroup(column({.gap = scaled(20), .across = Align::stretch})) {
    _description = add<Label>("", CENTRED);
    _strength = add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
    _strength->add<SectionHeading>(_gettext("Required unit strength:"));
    _unitStrengthBar = _strength->add<ProgressBarWithText>("barracks-progress-bar-name");
    _unitStrengthBar->set_touchable(false);
}

void ConquestSummary::show(const FarmTownConquerData& village) {
    // A negative requirement counts as 0, and the present strength is capped at the required one,
    // so the bar can't run past its maximum: 450 present of 300 needed reads "300 / 300".
    const int needed = std::max(0, village.requiredUnitStrength);
    const int present = std::min(village.currentUnitStrengthOnIsland, needed);
    _description->set_text(
        village.isRevolting
            ? _gettext("There is a revolt in this farming village. Defeat the resistance fighters there:")
            : _gettext("This farming village doesn't belong to you. Defeat the defending troops to conquer it."));
    _unitStrengthBar->set_maximum(needed);
    _unitStrengthBar->set_value(present);
    _unitStrengthBar->set_text(std::to_string(present) + " / " + std::to_string(needed));
    setShown(*_strength, !village.isRevolting);
    // Two cases look different here: a revolt hides the strength part altogether, while a
    // requirement of 0 leaves it in place but faded, with "0 / 0" in the bar.
    _strength->set_alpha(needed == 0 ? 0.4 : 1);
    _strength->allow(Flaw::faint);
}

ConquerFarmtownScreen::ConquerFarmtownScreen()
    : FarmTownScreen(_gettext("verb|Attack"),
                     _gettext("This farming village isn't on the same island as your active city"),
                     "CALIBRI LIGHT_RED_TEXT MULTILINE ALIGN_CENTER") {
    _summary = _parts->add<ConquestSummary>();
    _defendingUnits = _parts->add<UnitSelectionContainer>();
    _defendingUnits->set_title(_gettext("Resistance"));
    _defendingUnits->set_selectable(false);
    _defendingUnits->set_gap(scaled(16));
    _gameTip = _parts->add<Label>("", "CALIBRI YELLOW_TEXT MULTILINE ALIGN_CENTER");
    _attackingUnits = _parts->add<UnitSelectionContainer>();
    _attackingUnits->set_title(_gettext("Your units"));
    _attackingUnits->set_displayCheckbox(true);
    _attackingUnits->set_gap(scaled(16));
    // The listener needs no payload from the signal, as the tapped tile is taken from the event's
    // target.
    _attackingUnits->on(TRIGGERED, this, [this](Ref<Counted>, Event& event) { onAttackUnitSelected(event); });
}

void ConquerFarmtownScreen::initialize() {
    FarmTownScreen::initialize();
    registerForGuidance(*this, GuideViewNames::CONQUER_FARMTOWN_SCREEN);
    registerForGuidance(*_bottomButton, GuideViewNames::CONQUER_FARMTOWN_ATTACK_BUTTON);
}

void ConquerFarmtownScreen::refreshData() {
    FarmTownScreen::refreshData();
    const FarmTownConquerData& village = *_data.object<FarmTownConquerData>();
    _summary->show(village);
    _defendingUnits->updateData(village.defendingElements);
    // Faded when there is neither a revolt nor any required strength, which matches the faded bar
    // in the summary.
    _defendingUnits->set_alpha(village.isRevolting || village.requiredUnitStrength > 0 ? 1 : 0.4);
    _defendingUnits->allow(Flaw::faint);
    _gameTip->set_markup(StringHelper::toFontColorBeige(_gettext("Game tip:")) + Markup::written("<br>") +
                         Markup::written(village.gameTip));
    setShown(*_gameTip, !village.isRevolting);
    _attackingUnits->refresh(village.attackingUnits);
    // The units must be filled in before a choice can be applied to them. The exchange leaves
    // _nextChoice empty, so a restored choice is applied once and get_choice reads the tiles from
    // then on.
    _attackingUnits->choose(std::exchange(_nextChoice, {}));
}

// Both places must be emptied: a choice still waiting in _nextChoice would otherwise be returned
// by get_choice and applied with the next data.
void ConquerFarmtownScreen::clearChoice() {
    _nextChoice.clear();
    _attackingUnits->clearChoice();
}

// A choice that still waits for data comes first. If the screen is left before any data arrive,
// the tiles are empty, and reading them would lose what the player chose on the earlier visit.
UnitCounts ConquerFarmtownScreen::get_choice() const {
    return _nextChoice.empty() ? UnitsHelper::getCounts(_attackingUnits->get_units()) : _nextChoice;
}

void ConquerFarmtownScreen::onAttackUnitSelected(Event& event) {
    auto* const tile = dynamic_cast<AmountSelection*>(event.target);
    // A target that isn't an amount tile, or a tile whose payload isn't a unit, is ignored and
    // leaves the swordman flag as it was.
    const auto unit = tile ? as<AUnitVo>(tile->get_payload()) : nullptr;
    if (!unit) return;
    _isSwordmanFooterSelected = unit->id == DataUnits::SWORD;
    chooseAmount(*tile, unit->textureId, unit->total);
}

void ConquerFarmtownScreen::onBottomButtonTriggered() { attackSignal.dispatch(_attackingUnits->get_units()); }

// The guide

bool ConquerFarmtownScreen::get_isAtLeastOneSwordmanSelected() const {
    return UnitsHelper::getNumberOfUnits(DataUnits::SWORD, _attackingUnits->get_units()) > 0;
}

bool ConquerFarmtownScreen::get_isFooterOpenForSwordman() const {
    // The flag only tells which unit was tapped last and stays set when the footer closes, so the
    // footer's own state has to be asked as well.
    return _isSwordmanFooterSelected && !get_isFooterClosed();
}

// A footer that is still sliding shut already counts as closed, so the guide needn't wait for the
// end of the movement.
bool ConquerFarmtownScreen::get_isFooterClosed() const { return _footer->get_isClosingOrClosed(); }

class ConquerFarmtownScreenMediator : public FarmTownMediator<ConquerFarmtownScreen> {
    void onRegister() override {
        _choices->restore(*_view, get_targetId());
        _signals->add(FarmTownsSignalMap::ON_CONQUER_DATA, this,
                      [this](const Ref<FarmTownConquerData>& village) { show(village->targetName, village); });
        _signals->add(FarmTownsSignalMap::ON_CONQUER_ATTACK_STARTED, this, [this] {
            // The choice must go before the navigation leaves the screen, because onDispose keeps
            // whatever the view still holds, and units already sent would be offered again on the
            // next visit.
            _view->clearChoice();
            _navigation->to(ViewStates::BACK);
        });
        _view->attackSignal.add(this, [this](const FarmTownConquerData::Units& units) {
            _conquests->attackFarmTown(get_targetId(), units);
        });
        FarmTownMediator::onRegister();
        _garrison.start([this] { readQuietly(); });
    }
    void onDispose() override { _choices->keep(*_view); }
    void load() override { _conquests->updateData(get_targetId()); }

    GarrisonWatch _garrison;
    Inject<KeptChoices> _choices;
    Inject<ConquerModel> _conquests;
    Inject<FarmTownsSignalMap> _signals;
    Inject<NavigationSignal> _navigation;
};

void wireConquerFarmtownScreen(Wiring& wiring) {
    wiring.holderScreen<ConquerFarmtownScreen, ConquerFarmtownScreenMediator>(ViewStates::CONQUER_FARMTOWN,
                                                                              ConquerFarmtownScreen::SCREEN_ID);
}

}  // namespace korvadia
