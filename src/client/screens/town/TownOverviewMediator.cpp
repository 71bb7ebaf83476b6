/*
 * Feeds the town view from the models and turns what the player does there into navigation. On
 * registration it starts to listen, brings the view up to date, and adds the activity buttons and
 * the building menu to the control layer. From then on, model signals lead to methods that read
 * the active town's data afresh and hand it over, and a change of town runs through them together.
 * Taps on the view and on the menu share the same listeners, which open a screen for the chosen
 * building. A flag keeps repeated activation or deactivation from having any effect.
 */
#include "assets/ScreenWatcher.h"
#include "messages/ActivateMainMenuSignal.h"
#include "messages/ViewStates.h"
#include "models/academy/BuildingAcademyModel.h"
#include "models/academy/ResearchesModel.h"
#include "models/account/LoginCompletion.h"
#include "models/agora/AgoraSignalMap.h"
#include "models/agora/BlessedTownModel.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/gods/GodsModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/QuestSignals.h"
#include "models/quests/TutorialQuest.h"
#include "models/sound/SoundModel.h"
#include "models/town/TownModel.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "models/units/UnitOrderModel.h"
#include "models/units/UnitsModel.h"
#include "screens/town/ActivityButtonFrame.h"
#include "screens/town/BuildingOverlayMenu.h"
#include "screens/town/TownEvents.h"
#include "screens/town/TownOverview.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/frames/WindowGroup.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

namespace {

// The god of the statue at each of its stages, which count from 1.
constexpr std::string_view STATUE_LEVEL_MAP[] = {"artemis",  "athena", "hades",     "hera",
                                                 "poseidon", "zeus",   "aphrodite", "ares"};

// `enter` searches this table after its own special cases, so an entry for main, market, place or
// the salesman would have no effect here.
constexpr std::pair<std::string_view, std::string_view> HOLDERS_OF_BUILDINGS[] = {
    {DataBuildings::ACADEMY, ViewStates::BUILDING_ACADEMY},
    {DataBuildings::BARRACKS, ViewStates::BUILDING_BARRACKS},
    {DataBuildings::DOCKS, ViewStates::BUILDING_HARBOUR},
    {DataBuildings::FARM, ViewStates::BUILDING_FARM},
    {DataBuildings::HIDE, ViewStates::BUILDING_HIDE},
    {DataBuildings::IRONER, ViewStates::BUILDING_MINE},
    {DataBuildings::LIBRARY, ViewStates::BUILDING_LIBRARY},
    {DataBuildings::LIGHTHOUSE, ViewStates::BUILDING_LIGHTHOUSE},
    {DataBuildings::LUMBER, ViewStates::BUILDING_LUMBER},
    {DataBuildings::ORACLE, ViewStates::BUILDING_ORACLE},
    {DataBuildings::STATUE, ViewStates::BUILDING_STATUE},
    {DataBuildings::STONER, ViewStates::BUILDING_QUARRY},
    {DataBuildings::STORAGE, ViewStates::BUILDING_STORAGE},
    {DataBuildings::TEMPLE, ViewStates::BUILDING_TEMPLE},
    {DataBuildings::THEATER, ViewStates::BUILDING_THEATER},
    {DataBuildings::THERMAL, ViewStates::BUILDING_THERMAL},
    {DataBuildings::TOWER, ViewStates::BUILDING_TOWER},
    {DataBuildings::TRADE_OFFICE, ViewStates::BUILDING_TRADE_OFFICE},
    {DataBuildings::WALL, ViewStates::BUILDING_WALL},
    {DataBuildings::SPECIAL_BUILDINGS_1, ViewStates::SPECIAL_BUILDING_LEFT_INFO_SCREEN},
    {DataBuildings::SPECIAL_BUILDINGS_2, ViewStates::SPECIAL_BUILDING_RIGHT_INFO_SCREEN},
};

}  // namespace

class TownOverviewMediator : public Mediator {
    using Self = TownOverviewMediator;

    // Listeners come first so that they hear the update forced next. The view learns the time
    // before `activateUi` fills it with data, and the signal that the first view is ready goes out
    // last, when the buttons and the menu stand too.
    void onRegister() override {
        _screenWatcher.emplace(*_view);
        listenToView();
        listenToModels();
        _buildData->forceUpdate();
        _view->onHeartbeat(_clock->get_currentServertime());
        activateUi();
        addControlLayerElements();
        _initialViewInitialized->dispatch();
    }

    void onRemove() override { _activateMainMenu->dispatch(true); }

    void listenToView() {
        using Told = TownOverviewEventMap;
        listenToWishes(*_view);
        _view->on(Told::ON_PHOENICIAN_TRADER_CLICKED, this, [this] { enter(DataBuildings::PHOENICIAN_SALESMAN); });
        _view->on(Told::DISABLE_INTERACTION_FOR_TUTORIAL, this,
                  [this] { _questSignals->dispatch(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION); });
        // The choice goes to the shared model, whose signal tells the progress bars which of them
        // may offer their button.
        _view->on(Told::BUILDING_SELECTED, this,
                  [this](std::string_view id) { _overview->set_selectedBuildingId(id); });
        _view->on(Told::ACTIVITY_FINISHED, this, &Self::onItemActivityFinished);
        _view->on(DisplayObject::REMOVED_FROM_STAGE, this, &Self::onViewRemoved);
    }

    void listenToModels() {
        _heartbeat->add(this, [this](double now) { _view->onHeartbeat(now); });
        _activeTownChanged->add(this, &Self::onActiveTownChanged);
        _activateUis->add(this, &Self::activateUi);
        _deactivateUis->add(this, &Self::deactivateUi);
        _buildData->get_updateSignal().add(this, &Self::showBuildData);
        _researchOrders->get_updateSignal().add(this, &Self::showResearchOrders);
        _buildingOrders->get_updateSignal().add(this, &Self::showBuildingOrders);
        // The signal carries the id of the town that changed, so news of other towns costs no
        // rebuilding.
        _buildings->get_updateSignal().add(this, [this](int id) {
            if (id == townId()) showBuildings();
        });
        _celebrations->get_updateSignal().add(this, &Self::showCelebrations);
        _unitOrders->get_updateSignal().add(this, &Self::showUnitOrders);
        _trader->get_updateSignal().add(this, &Self::showTrader);
        _units->get_updateSignal().add(this, &Self::showColonizeShip);
        _towns->get_updateSignal().add(this, &Self::onTownUpdate);
        _gods->get_updateSignal().add(this, &Self::showGod);
        _agoraSignals->add(AgoraSignalMap::BLESSED_TOWN_LOADED, this, &Self::showBlessing);
    }

    // Opening and closing

    void addControlLayerElements() {
        _activityButtons = make<ActivityButtonFrame>();
        // Index 0 puts the buttons beneath what the layer already holds, while the menu is added
        // on top.
        _controlLayer->addChildAt(_activityButtons, 0);
        _menu = make<BuildingOverlayMenu>();
        listenToWishes(*_menu);
        _controlLayer->addChild(_menu);
        _view->set_buildingOverlayMenu(_menu);
    }

    void onViewRemoved() {
        // The view lets go of the menu before the selections are reset and the menu is removed, so
        // that it doesn't reach for it afterwards.
        _view->set_buildingOverlayMenu(nullptr);
        _view->resetBuildingSelections();
        _overview->set_selectedBuildingId(TownOverviewModel::NO_BUILDING_SELECTED);
        // Both are null if the view leaves before `addControlLayerElements` has run.
        if (_activityButtons) _activityButtons->removeFromParent(true);
        if (_menu) _menu->removeFromParent(true);
        deactivateUi();
    }

    void activateUi() {
        // Both `onRegister` and the signal call this, so the flag makes a repeated call do
        // nothing.
        if (std::exchange(_activated, true)) return;
        // Fills the view before it becomes active; the activation is announced when view and sound
        // are both on.
        updateTownOverview();
        _view->activate();
        _sound->toggleCityBackgroundSound(true);
        _activation->dispatch();
    }

    void deactivateUi() {
        // `onViewRemoved` may come after the signal has already switched the town off; the second
        // call then ends here.
        if (!std::exchange(_activated, false)) return;
        _view->deactivate();
        _sound->toggleCityBackgroundSound(false);
    }

    // From the models to the view

    int townId() const { return _towns->get_activeTownId(); }

    void onActiveTownChanged() {
        updateTownOverview();  // without delay, as a page over the town may leave a part of it visible
        _buildData->forceUpdate();
    }

    void onTownUpdate(const TownUpdateData& update) {
        if (!update.isUpdatedElement(townId())) return;
        _view->set_town(_towns->getTownById(townId()));
        // `showGod` sends the buildings again as well, so it runs just when the god has changed.
        if (update.get_hasGodUpdated()) showGod();
    }

    void updateTownOverview() {
        // The town comes first, so that the view knows which one the rest belongs to. Buildings
        // have no line of their own, as `showGod` sends them.
        _view->set_town(_towns->get_activeTown());
        showGod();
        showBuildingOrders();
        showBuildData();
        showCelebrations();
        showBlessing();
        showResearchOrders();
        showUnitOrders();
        showTrader();
        showColonizeShip();
    }

    Ref<God> activeGod() const {
        const auto town = _towns->getTownById(townId());
        return _gods->getGod(town ? town->godType : "");
    }

    // The statue's stage depends on the god, so the buildings must follow each time.
    void showGod() {
        _view->set_god(activeGod());
        showBuildings();
    }

    void showBuildings() {
        const TownBuildings& buildings = _overview->fetchUpdatedBuildings(_buildings->getBuildingsForTown(townId()));
        const auto statue = buildings.find(DataBuildings::STATUE);
        if (statue != buildings.end() && statue->second->get_level() > 0) {
            // The position plus one is the stage: artemis at index 0 gives 1, zeus at 5 gives 6,
            // and a god not in the list gives 0. It is set before the buildings are handed over,
            // so that the view already receives the right stage.
            const auto* const god = std::ranges::find(STATUE_LEVEL_MAP, activeGod()->type);
            statue->second->showStage(god == std::end(STATUE_LEVEL_MAP) ? 0 : int(god - STATUE_LEVEL_MAP) + 1);
        }
        _view->set_buildings(buildings);
    }

    void showBuildData() { _view->set_buildingBuildData(_buildData->getBuildingBuildDataForTown(townId())); }
    void showBuildingOrders() { _view->set_buildingOrders(_buildingOrders->getBuildingOrdersForTown(townId())); }
    void showCelebrations() { _view->set_celebrations(_celebrations->getCelebrationsForTown(townId())); }
    void showBlessing() { _view->set_blessing(_blessing->isBlessedTown(townId())); }

    void showResearchOrders() {
        _view->set_researchOrders(
            _academy->getIOrderListFromResearchOrders(_researchOrders->getResearchOrdersForTown(townId())));
    }

    void showUnitOrders() {
        const auto ground = _unitOrders->getGroundUnitOrdersForTown(townId());
        const auto naval = _unitOrders->getNavalUnitOrdersForTown(townId());
        // Building the lists from iterator pairs turns the unit orders into the general orders
        // that the view takes.
        _view->set_groundUnitOrders({ground.begin(), ground.end()});
        _view->set_navalUnitOrders({naval.begin(), naval.end()});
    }

    // Null tells the view that the trader is away, so the call is made also when there is nothing
    // to show.
    void showTrader() {
        _view->set_phoenicianTrader(_trader->isInTown(townId()) ? _overview->getPhoenicianTraderBuilding() : nullptr);
    }

    void showColonizeShip() {
        _view->set_colonizeShip(_units->isColonizeShipInTown(townId()) ? _overview->getColonizeShipBuilding()
                                                                       : nullptr);
    }

    // The end of an order may complete the guided quest, so its news are asked for: once for each end, as asking at
    // every heartbeat would keep the polling from slowing down.
    void onItemActivityFinished() {
        // These checks stand before the exchange below, so an end that no running guided quest
        // awaits isn't marked as asked for.
        if (!_activated || !_quests->get_isTutorialGuidanceActive()) return;
        const auto quest = _quests->get_currentlyActiveGuidedQuest();
        if (!quest || !quest->get_isRunning()) return;
        // The refresh time serves as the mark of an end. With 5000 at three heartbeats in a row,
        // the first finds 0 in `_polledFor` and asks, and the other two find 5000 and don't; a
        // later 8000 asks again.
        const double due = _view->get_nextRefreshAt();
        if (std::exchange(_polledFor, due) != due) _polling->registerForNotification("TutorialQuest");
    }

    // Navigation

    void listenToWishes(DisplayObject& from) {
        using Wish = BuildingOverlayNavigationConstants;
        // The listener keeps a reference to the path, so pass just what outlives it, such as the
        // constants below; a temporary would dangle.
        const auto toScreen = [this](const NavigationPath& path) {
            return [this, &path](std::string_view id) {
                _view->showOnReturn(id);
                _navigation->dispatch(SelectedBuildingNavigationTarget::chain(path, id));
            };
        };
        from.on(Wish::SELECT_BUILDING, this, &Self::enter);
        from.on(Wish::BUILDING_INFO, this, toScreen(ViewStates::BUILDING_INFO));
        from.on(Wish::BUILDING_CONSTRUCTION, this, toScreen(ViewStates::BUILDING_CONSTRUCTION));
        // These two events are handled without an id, so it is fixed here.
        from.on(Wish::SPECIAL_BUILDING_LEFT_INFO, this, [this] { enter(DataBuildings::SPECIAL_BUILDINGS_1); });
        from.on(Wish::SPECIAL_BUILDING_RIGHT_INFO, this, [this] { enter(DataBuildings::SPECIAL_BUILDINGS_2); });
    }

    // Notes the building before it navigates, so that the view can bring it up on return. An id
    // that neither the cases nor the table know opens no screen.
    void enter(std::string_view id) {
        _view->showOnReturn(id);
        if (id == DataBuildings::MAIN) return _navigation->to(ViewStates::SENATE_TECH_TREE_SCREEN);
        if (id == DataBuildings::MARKET) return _navigation->to(ViewStates::MARKETPLACE_TAB_SCREEN);
        if (id == DataBuildings::PLACE) return _navigation->to(ViewStates::AGORA_TAB_SCREEN);
        if (id == DataBuildings::PHOENICIAN_SALESMAN)
            return _navigation->dispatch(
                NavigationVO::getNavVo(ViewStates::BUILDING_HARBOUR, "phoenicianTraderScreen"));
        for (const auto& [building, holder] : HOLDERS_OF_BUILDINGS)
            if (building == id) return _navigation->to(holder);
    }

    // Optional because it needs the view, which isn't there until injection is done; `onRegister`
    // fills it.
    std::optional<ScreenWatcher> _screenWatcher;
    Ref<ActivityButtonFrame> _activityButtons;
    Ref<BuildingOverlayMenu> _menu;
    bool _activated = false;
    // The refresh time for which polling was last asked; 0 means none so far.
    double _polledFor = 0;

    Inject<TownOverview> _view;
    Inject<ControlLayer> _controlLayer;

    Inject<BlessedTownModel> _blessing;
    Inject<BuildingAcademyModel> _academy;
    Inject<BuildingBuildDataModel> _buildData;
    Inject<BuildingOrderModel> _buildingOrders;
    Inject<BuildingsModel> _buildings;
    Inject<CelebrationsModel> _celebrations;
    Inject<GodsModel> _gods;
    Inject<HeartbeatModel> _clock;
    Inject<NotificationPollingService> _polling;
    Inject<PhoenicianTraderModel> _trader;
    Inject<QuestModel> _quests;
    Inject<ResearchOrderModel> _researchOrders;
    Inject<SoundModel> _sound;
    Inject<TownModel> _towns;
    Inject<TownOverviewModel> _overview;
    Inject<UnitOrderModel> _unitOrders;
    Inject<UnitsModel> _units;

    Inject<ActivateMainMenuSignal> _activateMainMenu;
    Inject<ActivateUisSignal> _activateUis;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<AgoraSignalMap> _agoraSignals;
    Inject<DeactivateUisSignal> _deactivateUis;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<InitialViewInitializedSignal> _initialViewInitialized;
    Inject<NavigationSignal> _navigation;
    Inject<QuestSignalMap> _questSignals;
    Inject<TownOverviewActivationSignal> _activation;
};

// Binds view and mediator to the CITY view state, so that going there brings up both.
void wireTownOverview(Wiring& wiring) { wiring.screen<TownOverview, TownOverviewMediator>(ViewStates::CITY); }

}  // namespace korvadia
