/*
 * Shows the challenge of one side of an island quest and sends off the player's answer. The first
 * side given to the screen decides which action layout is built, and the setters then pass town
 * data to that layout, which also supplies the obstacle, the largest amounts and the input. The
 * mediator reads the quest, town, unit and hero models, feeds the screen whenever they change, and
 * turns a press of the bottom button into either a claim or a challenge. A side must be set before
 * the choice is read or changed, because the layout does not exist until then.
 */
#include "screens/islandquests/IslandQuestActionScreen.h"

#include "models/heroes/PlayerHeroesModel.h"
#include "models/player/KeptChoices.h"
#include "models/units/UnitsModel.h"
#include "screens/islandquests/IslandQuestMediator.h"
#include "screens/islandquests/IslandQuestScreen.h"
#include "screens/islandquests/ProgressableLayoutFactory.h"
#include "server/time/HeartbeatModel.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

IslandQuestActionScreen::IslandQuestActionScreen() {
    set_titleText(_gettext("Challenge"));
    _parts->on(TRIGGERED, this, &IslandQuestActionScreen::onTileTriggered);
    _parts->on(BaseProgressableActionLayout::CHOICE_CHANGED, this, &IslandQuestActionScreen::judge);
}

// The side arrives here under the key "progressable" when the quest page opens this screen; other
// properties go to the base class.
void IslandQuestActionScreen::setProperty(std::string_view name, const Value& value) {
    if (!value.to("progressable", name, this, &IslandQuestActionScreen::set_progressable))
        ActionDetailScreen::setProperty(name, value);
}

// A null side is ignored and the last one stays on show, which is what happens when the mediator
// looks up an id that the model no longer has.
void IslandQuestActionScreen::set_progressable(const Ref<IslandQuestProgressable>& side) {
    if (!side) return;
    _progressable = side;
    // The layout, the button's colour and its icon are made once, from the first side. Later calls
    // only refresh the layout, so they must bring the same side in a newer state and not one with
    // another kind of challenge.
    if (_actionLayout) {
        _actionLayout->set_progressable(side);
    } else {
        _actionLayout = _parts->add(ProgressableLayoutFactory::createActionLayout(side));
        _bottomButton->set_styleName(std::string(side->side == side->SIDE_GOOD
                                                     ? KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON
                                                     : KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON) +
                                     " ICON_POSITION_RIGHT");
        _bottomButton->set_icon(make<AssetLoadedImage>(side->get_buttonTextureId()));
    }
    // Set on each call, as the side may have gone from running to satisfied since the last one.
    _bottomButton->set_label(isSatisfied() ? _gettext("Collect reward") : side->get_buttonLabel());
    judge();
    followOpenTile();
}

// Once the side is satisfied, the layout's objections no longer count, because the button then
// collects the reward and needs no input.
void IslandQuestActionScreen::judge() { set_obstacle(isSatisfied() ? "" : _actionLayout->obstacle()); }

void IslandQuestActionScreen::set_unitList(const std::vector<Ref<AUnitVo>>& units) {
    // The cast gives null for another kind of challenge, or before a layout exists, so callers may
    // pass units without checking the type first.
    if (auto* const layout = dynamic_cast<UnitsActionLayout*>(_actionLayout)) layout->set_unitList(units);
    followOpenTile();
}

// Keeps the open amount footer in step with its tile: new units or a new state can change the
// maximum, remove the tile or end the challenge.
void IslandQuestActionScreen::followOpenTile() {
    // This test has to come first, as _openTile is null until a tile has been triggered.
    if (_footer->get_isClosingOrClosed()) return;
    if (isSatisfied() || _openTile->isDisposed()) return _footer->hide();
    _footer->set_maxAmount(_actionLayout->getMaxAmount(*_openTile));
}

void IslandQuestActionScreen::set_unitRuntimes(const UnitCounts& secondsByUnit) {
    if (auto* const layout = dynamic_cast<UnitsActionLayout*>(_actionLayout)) layout->set_unitRuntimes(secondsByUnit);
}

void IslandQuestActionScreen::set_resourceData(Ref<ResourcesVo> resources) {
    if (auto* const layout = dynamic_cast<SpendResourcesActionLayout*>(_actionLayout))
        layout->set_currentlyAvailableResources(std::move(resources));
}

void IslandQuestActionScreen::set_townName(const std::string& name) {
    if (auto* const layout = dynamic_cast<ProvokeAttackActionLayout*>(_actionLayout)) layout->set_townName(name);
}

// Triggers from anything inside _parts arrive here, so targets that are not amount tiles are
// dropped.
void IslandQuestActionScreen::onTileTriggered(Ref<Counted>, Event& event) {
    auto* const tile = dynamic_cast<AmountSelection*>(event.target);
    if (!tile) return;
    _openTile = tile;
    chooseAmount(*tile, tile->get_imageTextureId(), _actionLayout->getMaxAmount(*tile));
}

void IslandQuestActionScreen::onBottomButtonTriggered() {
    if (_progressable) challengeProgressableSignal.dispatch(_progressable, _actionLayout->get_dynamicData());
}

void IslandQuestActionScreen::clearChoice() {
    set_choice({});
    if (!_footer->get_isClosingOrClosed()) _footer->hide();
}

class IslandQuestActionScreenMediator : public IslandQuestMediator<IslandQuestActionScreen> {
    using Self = IslandQuestActionScreenMediator;

    void onRegister() override {
        // Without a side there is nothing to show, so the player is sent to the quest page before
        // any listener is added. The methods below rely on this and use the side's id and type
        // unchecked.
        if (!_view->get_progressable()) return _view->onChangeScreenSignal.dispatch(IslandQuestScreen::SCREEN_ID, {});
        _view->challengeProgressableSignal.add(this, &Self::onChallenge);
        _signals->add(IslandQuestSignalMap::UNIT_RUNTIMES_RECEIVED, this,
                      [this](const UnitCounts& secondsByUnit) { _view->set_unitRuntimes(secondsByUnit); });
        _quests->sentSignal.add(this, [this] { _view->clearChoice(); });
        _units->get_updateSignal().add(this, &Self::refreshViewUnitList);
        _heroes->get_updateSignal().add(this, &Self::refreshViewUnitList);
        _towns->resourceUpdateSignal.add(this, &Self::showTown);
        _towns->get_updateSignal().add(this, &Self::showTown);
        _activeTownChanged->add(this, &Self::onTownChanged);
        IslandQuestMediator::onRegister();
        // Clears the choice and loads the town's data, so the kept choice can be restored only
        // after it; the other way round it would be wiped at once.
        onTownChanged();
        _choices->restore(*_view, _view->get_progressable()->id);
    }
    void onDispose() override { _choices->keep(*_view); }

    void showQuest() override {
        _view->set_progressable(_quests->getIslandQuestProgressableById(_view->get_progressable()->id));
    }

    // Amounts chosen for the previous town don't apply to the new one, so the choice goes first.
    // The old runtimes are emptied before new ones are requested, so they don't stand beside the
    // new town's units.
    void onTownChanged() {
        _view->clearChoice();
        showTown();
        refreshViewUnitList();
        if (!takesUnits()) return;
        _view->set_unitRuntimes({});
        waitFor([this] {
            _quests->fetchUnitRuntimesForIslandQuestTownId(_view->get_progressable()->get_islandQuestTownId());
        });
        keepAnswer();  // the page can show the quest while it waits for the times
    }
    void showTown() {
        const auto town = _towns->get_activeTown();
        if (!town) return;
        _view->set_resourceData(town->resources);
        _view->set_townName(town->name);
    }

    bool isAttack() const { return _view->get_progressable()->challengeType == IslandQuestProgressable::ATTACK_NPC; }
    bool takesUnits() const {
        return isAttack() || _view->get_progressable()->challengeType == IslandQuestProgressable::COLLECT_UNITS;
    }

    // Lists the town's units. Mythical units only obey the god whom the town worships.
    void refreshViewUnitList() {
        const auto town = _towns->get_activeTown();
        if (!town || !takesUnits()) return;
        auto units = UnitsHelper::getUnitsWithGodUnits(
            _units->getGroundUnitsInTownAsOrderedList(town->id).value_or(UnitsModel::Units()), town->godType);
        if (town->godType.empty()) std::erase_if(units, [](const auto& unit) { return unit->get_isMythic(); });
        // The hero is appended after the filter, so the filter for attack spots never sees it.
        // Collecting units gets neither the filter nor the hero.
        if (isAttack()) {
            units = UnitsHelper::filterUnitsForAttackSpot(units);
            if (const auto hero = _heroes->getAttackingHeroOfTown(town->id, _heartbeat->get_currentServertime()))
                units.push_back(hero);
        }
        _view->set_unitList(units);
    }

    // Looks the side up again, because its state may have changed since it was drawn. A satisfied
    // side is claimed and the input ignored, a running one gets the input, and any other state
    // does nothing.
    void onChallenge(const Ref<IslandQuestProgressable>& shown, const ChallengeInput& input) {
        const auto side = _quests->getIslandQuestProgressableById(shown->id);
        if (!side) return;
        if (side->state == QuestState::SATISFIED) return claim(side);
        if (side->state == QuestState::RUNNING) _quests->challengeProgressable(*side, input);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<HeartbeatModel> _heartbeat;
    Inject<IslandQuestSignalMap> _signals;
    Inject<KeptChoices> _choices;
    Inject<PlayerHeroesModel> _heroes;
    Inject<UnitsModel> _units;
};

void wireIslandQuestActionScreen(Wiring& wiring) {
    wiring.holderScreen<IslandQuestActionScreen, IslandQuestActionScreenMediator>(ViewStates::ISLAND_QUEST_SCREEN,
                                                                                  IslandQuestActionScreen::SCREEN_ID);
}

}  // namespace korvadia
