/*
 * Shows a camp's defenders beside the active town's troops and sends the attack. The mediator
 * supplies camp, units and travel times separately, and the screen works out the travel time anew
 * whenever units, choice or times change. The attack button first starts a simulation; its answer
 * either sends the troops at once or opens a warning that the player must confirm. _simulation
 * ties the answer to the question, and a change of town clears it.
 */
#include "screens/villages/BanditsCampAttackableScreen.h"

#include "messages/Announcements.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/agora/Simulation.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/town/TownModel.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsModel.h"
#include "models/villages/AttackSpotSwitchStateCommand.h"
#include "screens/villages/CounterInfoDialog.h"
#include "server/time/HeartbeatModel.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/times/TravelTimeUI.h"
#include "widgets/powers/PowerInfoDisplay.h"

namespace korvadia {

// Puts the usual unit image on a tile of its own, so that an info button can be anchored over its
// corner.
Ref<Control> BanditsCampUnitList::imageOf(const Ref<AUnitVo>& unit) {
    const auto tile = make<LayoutGroup>(make<AnchorLayout>());
    tile->add(UnitList::imageOf(unit))->anchor().fill();
    if (!as<UnitGroundVO>(unit)) return tile;  // there is no advice against ships and unknown units
    auto* const info = tile->add<Button>("infobutton");
    info->set_name("info." + unit->id);
    info->resize(scaled(40), scaled(40));
    // Negative margins let the button stick out past the tile's top right corner, so it covers
    // less of the unit.
    info->anchor().top(scaled(-14)).right(scaled(-14));
    // Captures the id by value, so the button doesn't depend on the unit object living on.
    info->on(TRIGGERED, this, [this, id = unit->id] { counterInfoSignal.dispatch(id); });
    return tile;
}

BanditsCampAttackableScreen::BanditsCampAttackableScreen() {
    _defenders = addUnits<BanditsCampUnitList>(_gettext("Defending units"), UnitList::BACKGROUND_RED_BANNER);
    // Passes the list's signal on as the screen's own, so the mediator needn't know the list.
    _defenders->counterInfoSignal.add(this, [this](const std::string& id) { showCounterInfoSignal.dispatch(id); });
    _ownUnits = addUnits(_gettext("Your units"), UnitList::BACKGROUND_BLUE_BANNER);
    _ownUnits->set_isUnitSelectable(true);
    _ownUnits->set_isExpandable(true);
    _ownUnits->on(BaseUnitSelector::SELECTION_UPDATED, this, &BanditsCampAttackableScreen::onSelectionUpdated);
    _ownUnits->on(UnitList::UNIT_ITEMS_UPDATED, this, &BanditsCampAttackableScreen::onUnitItemsUpdated);
    _travelTime = _scrollContainer->add<TravelTimeUI>();
    _reward = addReward(_gettext("Defeat all bandits to gain battle points and the following reward:"));

    _attack = _bottom->add<KorvaButtonWithDisabledStateTouchHandler>(_gettext("Attack"),
                                                                     KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _attack->set_customTriggered(ATTACK_BUTTON_TRIGGERED);
    _hint = _bottom->add<CampHint>(
        "warning", _gettext("You have to select a city on this island to send troops to the Bandits Camp."));
    // The screen starts with the hint instead of the button, until the mediator has found the
    // active town on the camp's island.
    disableAttack();
}

void BanditsCampAttackableScreen::initialize() {
    BaseBanditsCampScreen::initialize();
    registerForGuidance(*this, GuideViewNames::BANDITSCAMP_ATTACKABLE_SCREEN);
    registerForGuidance(*_scrollContainer, GuideViewNames::ATTACK_SPOT_SUBJECT);
    registerForGuidance(*_attack, GuideViewNames::ATTACK_SPOT_ATTACK_BUTTON);
}

void BanditsCampAttackableScreen::set_attackSpotData(const AttackSpotData& camp) {
    _defenders->set_unitsList(camp.unitsCollection->units);
    _reward->set_powerData(camp.reward);
}

// Shows either the button or the hint, not both, so a missing button is explained.
void BanditsCampAttackableScreen::setAttackEnabled(bool isEnabled) {
    setShown(*_attack, isEnabled);
    setShown(*_hint, !isEnabled);
}

// Times can arrive after the units, so the travel time is worked out again for the current choice.
// An empty map clears the times of the former town.
void BanditsCampAttackableScreen::set_unitRuntimes(UnitCounts secondsByUnit) {
    _unitRuntimes = std::move(secondsByUnit);
    onSelectionUpdated();
}

void BanditsCampAttackableScreen::set_attackUnits(Units units) {
    _attackUnits = std::move(units);
    // The selectors are given the same list that the screen keeps. The counts in these units are
    // read as the player's choice, both for the travel time and by the mediator's simulation.
    _ownUnits->refresh(_attackUnits);
    onSelectionUpdated();
}

// The slowest unit decides the travel time.
void BanditsCampAttackableScreen::onSelectionUpdated() {
    // With 600 seconds for one chosen kind and 900 for another, the result is 900; a kind with
    // count 0 is skipped. If nothing is chosen, the display shows 0. If units are chosen but no
    // time is known, seconds stays 0 and the display is hidden.
    int seconds = 0;
    bool isAnyChosen = false;
    for (const auto& unit : _attackUnits) {
        if (unit->count <= 0) continue;
        isAnyChosen = true;
        if (const auto found = _unitRuntimes.find(unit->id); found != _unitRuntimes.end())
            seconds = std::max(seconds, found->second);
    }
    _travelTime->set_travelTimeSecs(seconds);
    _travelTime->set_visible(seconds > 0 || !isAnyChosen);  // hidden while units are chosen whose time isn't known yet
}

// Runs whenever the unit items change, so the guide gets the current selector. Without slingers
// nothing is registered.
void BanditsCampAttackableScreen::onUnitItemsUpdated() {
    for (auto* const selector : _ownUnits->get_unitSelectors())
        if (selector->get_unitData()->id == DataUnits::SLINGER)
            return registerForGuidance(*selector, GuideViewNames::ATTACK_SPOT_UNIT_SELECTOR);
}

class BanditsCampAttackableScreenMediator : public BanditsCampMediator<BanditsCampAttackableScreen> {
    using Self = BanditsCampAttackableScreenMediator;
    static constexpr double LUCK = 30;

    void onRegister() override {
        _frame->showTownSelector();
        camps->attackLaunchedSignal.add(this, [this] { navigation->to(ViewStates::BACK); });
        camps->unitRuntimesUpdatedSignal.add(
            this, [this](const UnitCounts& secondsByUnit) { _view->set_unitRuntimes(secondsByUnit); });
        _units->get_updateSignal().add(this, &Self::updateAttackUnits);
        _heroes->get_updateSignal().add(this, &Self::updateAttackUnits);
        _activeTownChanged->add(this, &Self::showForTown);
        // The signal map belongs to the shared agora model, so answers to other simulations may
        // arrive here too. onSimulateResult sorts them out.
        _agora->agoraSignalMap->add(AgoraSignalMap::SIMULATE_ATTACK_RESULT, this, &Self::onSimulateResult);
        _view->on(BanditsCampAttackableScreen::ATTACK_BUTTON_TRIGGERED, this, &Self::simulate);
        _view->showCounterInfoSignal.add(
            this, [this](const std::string& unitId) { _showDialog->dispatch(make<CounterInfoDialogData>(unitId)); });
        BanditsCampMediator::onRegister();
    }

    void show(const Ref<AttackSpotData>& camp) override {
        // The state depends on the server's time, so it is asked for on every call. A camp that
        // can't be attacked leaves before the view is touched, and the screen for its new state is
        // opened instead.
        if (camp->getState(_clock->get_currentServertimeInSec()) != AttackSpotData::ATTACKABLE) {  // after the fight
            _unasked->dispatch();
            return _openForState->dispatch();
        }
        _view->set_attackSpotData(*camp);
        // The exchange stores the new island and returns the old one. _island starts at -1, so the
        // first camp runs showForTown; later news of a camp on the same island refresh just
        // defenders and reward.
        if (std::exchange(_island, camp->islandId) != camp->islandId) showForTown();  // the camp may also move
    }

    // Drops a simulation that is still under way, so that its answer doesn't send troops of another town.
    void showForTown() {
        _simulation = nullptr;
        // The times belong to the former town and are dropped before its units are replaced, or
        // the new units would briefly show a wrong travel time.
        _view->set_unitRuntimes({});
        updateAttackUnits();
        updateAttackButton();
        waitFor([this] { camps->getUnitTravelTimes(); });
        keepAnswer();  // the page can show the camp while it waits for the times
    }

    void updateAttackUnits() {
        const auto town = _towns->get_activeTown();
        if (!town) return;
        auto units = _units->getUnitKindsForAttackSpotInTown(*town);
        // The hero joins the list as one more unit, so choice, travel time and simulation need no
        // special case. The server's time goes into the question of whether the town has one to
        // send.
        if (const auto hero = _heroes->getAttackingHeroOfTown(town->id, _clock->get_currentServertime()))
            units.push_back(hero);
        _view->set_attackUnits(std::move(units));
    }

    // The attack is allowed if there is an active town, the camp is known and both are on the same
    // island. Otherwise the hint takes the button's place.
    void updateAttackButton() {
        const auto town = _towns->get_activeTown();
        const auto camp = camps->get_attackSpotData();
        if (town && camp && town->islandId == camp->islandId)
            _view->enableAttack();
        else
            _view->disableAttack();
    }

    // The fight

    void simulate() {
        const auto camp = camps->get_attackSpotData();
        if (!camp) return;
        // A new object for each request. If an older one is still under way, its answer no longer
        // matches _simulation and is ignored.
        _simulation = make<Simulation>();
        for (const auto& unit : _view->get_attackUnits()) _simulation->attackingUnits.push_back(copyOf(*unit));
        _simulation->defendingUnits = camp->unitsCollection->units;
        _simulation->luck = LUCK;
        _fight.ask([this] { _agora->simulateAttack(_simulation); });
    }

    // The simulation gets copies, as the player may change the choice before the answer comes.
    static Ref<AUnitVo> copyOf(const AUnitVo& unit) {
        // The id yields a fresh unit of the same kind, and the count is the one value carried over
        // from the original.
        const auto copy = UnitsHelper::getAnyUnitAsAUnitVo(unit.id);
        copy->count = unit.count;
        return copy;
    }

    void onSimulateResult(const Ref<Simulation>& simulation) {
        // Compares the objects themselves, not their contents, so equal troops in another
        // simulation don't pass for this one.
        if (!simulation || simulation != _simulation) return;
        // Cleared before anything is sent, so that a repeated answer can't launch a second attack.
        _simulation = nullptr;
        // Holds the copies that were simulated, so the troops sent are the ones the result speaks
        // of, even if the choice changes while the warning is open.
        const Callable<> send(this, [this, units = simulation->attackingUnits] { camps->attack(units); });
        // Unless a total loss is expected, the troops leave without a question. Otherwise the same
        // callable goes to the dialog and runs on the player's confirmation.
        if (!simulation->get_isAttackTotalLoss()) return send();
        const auto warning = make<DialogData>(
            _gettext("Loss warning"),
            _gettext("If you attack with these troops, your chances of winning are really low, you might even lose all "
                     "your troops. Do you want to attack anyway?"),
            send);
        warning->confirmText = _gettext("Attack");
        _showDialog->dispatch(warning);
    }

    int _island = -1;
    Ref<Simulation> _simulation;  // the simulation whose answer this screen waits for
    Waiting _fight;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<AttackSpotIconSignal> _openForState;
    Inject<BuildingAgoraModel> _agora;
    Inject<HeartbeatModel> _clock;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<PlayerHeroesModel> _heroes;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TownModel> _towns;
    Inject<UnaskedSignal> _unasked;
    Inject<UnitsModel> _units;
};

void wireBanditsCampAttackableScreen(Wiring& wiring) {
    wiring.screen<BanditsCampAttackableScreen, BanditsCampAttackableScreenMediator>(
        ViewStates::OVERLAY_FRAME / BanditsCampAttackableScreen::SCREEN_ID);
}

}  // namespace korvadia
