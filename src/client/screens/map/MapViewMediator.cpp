/*
 * Links the map's view with the models behind it. Changes in the models become data, icons and
 * tiles for the view, while the view's scrolls, zooms and taps go to the map model, to navigation
 * or to the ring menu. Registration subscribes first, then loads assets, and asks for tiles around
 * the active town if there is one. The view answers with `onInitialized`, which ends the waiting
 * and starts the refreshing. A tapped town is centred first, and its menu opens when the movement
 * ends, with `_isRingMenuToBeShown` carrying the wish from one step to the next.
 */
#include <algorithm>

#include "assets/AssetManager.h"
#include "messages/ActivateMainMenuSignal.h"
#include "messages/SoundNames.h"
#include "messages/SoundSignal.h"
#include "models/account/LoginCompletion.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/map/DynamicMapDataModel.h"
#include "models/map/JumpToCoordinatesSignal.h"
#include "models/map/MapExtraInfoModel.h"
#include "models/map/PlayerCitySkins.h"
#include "models/map/TakeoversModel.h"
#include "models/map/TargetElementVO.h"
#include "models/olympus/OlympusTemples.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/town/TownModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/BattlepointsModel.h"
#include "screens/map/UIMapView.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/api/Waiting.h"
#include "server/time/HeartbeatModel.h"
#include "ui/Kit.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

namespace {

// A key is the element's type with its relation status directly behind it, as `onSelectElement`
// joins them: the type "town" and the status "enemy" find "townenemy". A pair without an entry
// makes no sound, but the tap still goes on to its screen or menu.
constexpr std::pair<std::string_view, const char*> SOUNDS_OF_TAPS[] = {
    {"townconquered", SoundNames::RING_MENU_CITY_OWN},     {"townghost", SoundNames::RING_MENU_CITY_RUINS},
    {"townalliance", SoundNames::RING_MENU_CITY_ALLIANCE}, {"townenemy", SoundNames::RING_MENU_CITY_HOSTILE},
    {"farmtownconquered", SoundNames::RING_MENU_FARMTOWN}, {"farmtownrevolt", SoundNames::RING_MENU_FARMTOWN_RIOT}};

// These types open a screen that gets the tapped element as its target. Towns, temples, farm towns
// and island quests have left `onSelectElement` before this table is searched, so an entry for one
// of them would have no effect.
constexpr std::pair<std::string_view, ViewStates::Id> SCREENS_OF_TAPS[] = {
    {BaseTileElement::FREE, ViewStates::FOUND_CITY},
    {BaseTileElement::WONDER, ViewStates::WONDERS},
    {BaseTileElement::FREE_WONDER_SPOT, ViewStates::WONDERS},
    {BaseTileElement::ISLAND_INFO, ViewStates::ISLAND_INFO}};

}  // namespace

class MapViewMediator : public Mediator {
    using Self = MapViewMediator;

    // Subscribes before anything is loaded or requested, so an answer that comes at once already
    // finds its handler. Without a town the method ends after the static data, as there is neither
    // player data to show nor a place to load tiles for.
    void onRegister() override {
        _resets->registerForWorldLogoutReset(this, &Self::reset);
        followModels();
        followView();

        _view->loadAssets(*_assets);
        _view->setStaticData(_staticData->getStaticData());
        if (!_towns->get_hasTowns()) return;
        // The waiting lasts until `onInitialized` or `reset`, whichever comes first.
        _waiting.begin();
        // Has to be read before `updatePlayerData`, which hands `_skinId` to the view. Later
        // changes come through `_skinChanged`.
        _skinId = _skins->get_activeSkinId();
        updatePlayerData();
        updateMapIcons();
        // The zoom mode and the request come last, so player data and icons are already set when
        // the first tiles arrive.
        _map->set_isMapInDetailZoom(true);
        _map->loadDataForPosition(_towns->get_activeTown()->coords);
    }

    // The reset manager is left here and not in `reset`, because `reset` is the very handler that
    // this manager calls at a logout from the world.
    void onRemove() override {
        _view->unloadAssets(*_assets);
        reset();
        _resets->removeFromWorldLogoutReset(this, &Self::reset);
        // The view may have switched requests off through `onRequestDataStatusChange`. The model
        // is left with requests on and refreshing stopped, whatever the view did last.
        _map->set_requestData(true);
        _map->stopRefreshHandling();
        _activateMainMenu->dispatch(true);
    }

    // Runs at a logout from the world and again on removal, so it must bear being called twice.
    // The timer has to stop along with the listeners, or it would still call `updateMapIcons`
    // later.
    void reset() {
        stopListening();
        _firstIconEnds.stop();
        _waiting.end();
    }

    void followModels() {
        // Only the first tile map is handed over as a whole. Later changes reach the view as lists
        // of coordinates through `_tilesUpdated`.
        _dataUpdated->addOnce(this, [this](const Ref<TileMap>& tiles) { _view->set_dynamicMapData(tiles); });
        _tilesUpdated->add(this,
                           [this](const std::vector<Coordinates>& tiles) { timed().onVisibleTilesUpdate(tiles); });
        _temples->get_updateSignal().add(this, [this] { timed().forceDynamicDataRefresh(); });
        _quests->get_updateSignal().add(this, &Self::onIslandQuestUpdated);
        // The skin is taken from the signal and kept, so that calls of `updatePlayerData` for
        // other reasons, such as a new town, pass on the same choice.
        _skinChanged->add(this, [this](const std::string& skinId) {
            _skinId = skinId;
            updatePlayerData();
        });

        _allianceChanged->add(this, &Self::updatePlayerData);
        _relations->get_updateSignal().add(this, &Self::updatePlayerData);
        _battlepoints->get_updateSignal().add(this, &Self::updatePlayerData);
        _towns->addTownSignal.add(this, &Self::updatePlayerData);
        _towns->removeTownSignal.add(this, &Self::updatePlayerData);
        _attacks->get_updateSignal().add(this, &Self::updateMapIcons);
        _takeovers->get_updateSignal().add(this, &Self::updateMapIcons);
        _settings->get_updateSignal().add(this, &Self::updateMapIcons);

        _activateUis->add(this, [this] { _view->activate(); });
        _deactivateUis->add(this, [this] { _view->deactivate(); });
        _activeTownChanged->add(this, &Self::onActiveTownChanged);
        _jumpTo->add(this, &Self::moveToTown);
        // Also takes back a menu that is still waiting for the map to arrive. Without this, a jump
        // to another town during the movement would open the menu of the town tapped before.
        _closeRingMenu->add(this, [this] { _isRingMenuToBeShown = false; });
        _moveTo->add(this, [this](const Coordinates& place) { _view->moveCenterTo(place.x, place.y); });
    }

    void followView() {
        _view->onInitialized.addOnce(this, &Self::onInitialized);
        _view->onDisplayedChunkChanged.add(
            this, [this](Coordinates min, Coordinates max) { _map->onVisibleChunksChange(min, max); });
        // `timed` is called only for its effect here: the view knows the current server time
        // before the model hears of the new tiles.
        _view->onDisplayedTilesChanged.add(this, [this](Coordinates min, Coordinates max) {
            timed();
            _map->onVisibleTilesChange(min, max);
        });
        _view->onRequestDataStatusChange.add(this, [this](bool isOn) { _map->set_requestData(isOn); });
        _view->onZoomStatusChange.add(this, [this](bool isDetail) { _map->set_isMapInDetailZoom(isDetail); });
        _view->onCheckDynamicDataRefresh.add(this, [this] { _map->checkDynamicDataRefresh(); });
        _view->onMapElementTriggeredSignal.add(this, &Self::onSelectElement);
        // The wish is cleared at the end of whichever movement comes first, even if the map has
        // not arrived at its goal. So an interrupted movement drops the menu, and a later scroll
        // by hand does not bring it up.
        _view->ScrollOrZoomComplete.add(this, [this] {
            if (std::exchange(_isRingMenuToBeShown, false) && _view->hasArrived()) _showRingMenu->dispatch();
        });
        _view->on(UIMapView::REFRESH_FARMTOWNS, this, [this](Ref<LootedFarmtowns> villages) {
            _map->updateFarmtownsWithRunningClaimCooldowns(std::move(villages));
        });
    }

    // Refreshing starts and the view is registered for guidance before the two signals go out, so
    // their listeners find a map that is ready for them.
    void onInitialized() {
        _waiting.end();
        _map->startRefreshHandling();
        registerForGuidance(*_view, GuideViewNames::MAP);
        _initialViewInitialized->dispatch();
        _activation->dispatch();
    }

    // The view's data

    UIMapView& timed() {
        // Sets the time on each call and returns the view, so a chained call like
        // `timed().forceDynamicDataRefresh()` works with the time of this moment and not with that
        // of an earlier update.
        _view->set_currentServerTimeInMs(_heartbeat->get_currentServertime());
        return *_view;
    }

    // Gathers the full set from the models on each call, whichever of them has changed, which is
    // why so many signals can share this handler. Without a town the view keeps what it was given
    // before.
    void updatePlayerData() {
        if (!_towns->get_hasTowns()) return;
        timed().setInitialPlayerData({.playerId = _player->playerId,
                                      .allianceId = _pacts->get_allianceId(),
                                      .playerCitySkinId = _skinId,
                                      .townlist = _towns->get_townList(),
                                      .activeTown = _towns->get_activeTown(),
                                      .enemies = _pacts->get_enemies(),
                                      .partners = _pacts->get_partners(),
                                      .battlepoints = _battlepoints->get_battlepointsForActivePlayer(),
                                      .temples = &*_temples});
        // The fields set here are not the ones that `updateMapIcons` sets, so the two methods can
        // run in either order without undoing each other's work.
        MapElementFactory& looks = _view->restyle();
        looks.farmtownRelations = _relations->get_farmTownRelations();
        looks.isBattlepointVillagesEnabled = _features->isBattlepointVillagesEnabled;
        looks.isCitySkinsEnabled = _features->isCitySkinsEnabled;
    }

    // Marks towns with fire or smoke. A town with both shows fire only: `merge` keeps the first entry.
    void updateMapIcons() {
        const int now = _heartbeat->get_currentServertimeInSec();
        MapElementFactory& looks = timed().restyle();
        looks.mapSettings = _settings->get_mapSettings();
        looks.mapIconData = _takeovers->getCurrentTownStates(now, looks.mapSettings);
        looks.mapIconData.merge(_attacks->getCurrentTownStates(now, looks.mapSettings));

        // Starts at infinity, so the first icon found replaces it in any case.
        double firstEnd = INFINITY;
        for (const auto& [town, icon] : looks.mapIconData) firstEnd = std::min<double>(firstEnd, icon->finishedAtInSec);
        // The timer calls this same method when the earliest icon ends, and that call sets it for
        // the next one. With `now` at 1000 and icons ending at 1060 and 1300, it gets (1060 -
        // 1000) * 1000 = 60000. Without icons `firstEnd` is still infinite, so the timer is
        // stopped instead.
        looks.mapIconData.empty() ? _firstIconEnds.stop() : _firstIconEnds.start((firstEnd - now) * 1000);
    }

    // The view learns of the new active town before it moves there. If there is no active town,
    // both the data and the position stay as they are.
    void onActiveTownChanged(Ref<TownVo> town) {
        if (!town) return;
        updatePlayerData();
        moveToTown(town->coords);
    }

    // Closes the ring menu first, as the map would move away from under it.
    void moveToTown(const Coordinates& town) {
        _closeRingMenu->dispatch();
        _view->moveToAndHighlightTown(town.x, town.y);
    }

    // Only quests that come or go change the map, so an update that reports neither is ignored.
    void onIslandQuestUpdated(const IslandQuestUpdateData& update) {
        const bool isAdded = update.get_hasQuestBeenAdded();
        if (!isAdded && !update.get_hasQuestBeenRemoved()) return;
        // A removed quest is looked up among the recently deleted ones, as its chunks and
        // coordinates are still needed below. If an update reports both, the quest is looked up as
        // an added one.
        const auto quest = isAdded ? _quests->getIslandQuestProgressableById(update.elementId)
                                   : _quests->getRecentlyDeletedProgressableById(update.elementId);
        if (!quest) return;

        DynamicMapDataModel::Chunks chunks;
        // Pairs the two lists by index and stops at the shorter one: x values {3, 4} with y values
        // {7} give just the chunk (3, 7).
        for (std::size_t i = 0; i < std::min(quest->chunksX.size(), quest->chunksY.size()); ++i)
            chunks.push_back({quest->chunksX[i], quest->chunksY[i]});
        // The arrow would otherwise go on pointing at a quest that is gone. A quest without
        // coordinates skips this step, but its chunks are still updated.
        if (update.get_hasQuestBeenRemoved() && quest->coordinates) _view->hideArrowAtCoordinates(*quest->coordinates);
        _map->updateChunkData(chunks);
    }

    // Taps

    void onSelectElement(const BaseTileElement& element) {
        const std::string& type = element.itemType;
        for (const auto& [key, sound] : SOUNDS_OF_TAPS)
            if (key == type + element.relationStatus) _sound->dispatch({sound});

        if (type == element.TOWN || type == element.TEMPLE) return onTownSelected(element);
        if (type == element.FARMTOWN) return onFarmTownSelected(element);
        // This screen is told only the place of the quest, unlike the screens of the table, which
        // get a target made from the element.
        if (type == element.ISLAND_QUEST)
            return _navigation->to(ViewStates::ISLAND_QUEST_SCREEN,
                                   make<MapPointVo>(Point(element.xAbsolute, element.yAbsolute)));
        for (const auto& [key, screen] : SCREENS_OF_TAPS)
            if (key == type) _navigation->to(screen, TargetElementVO::fromBaseTileElement(element));
    }

    // Prepares the menu first: if the map is already centred on the element, it arrives before `centerForRingMenu`
    // returns.
    void onTownSelected(const BaseTileElement& element) {
        _setupRingMenu->dispatch(element);
        _isRingMenuToBeShown = true;
        // A temple's picture is larger than a town's, so the temple's own place is used.
        const auto temple = element.itemType == element.TEMPLE ? _temples->getTempleById(element.id) : nullptr;
        // A temple that the model does not know falls back to the position of its element, as a
        // town does.
        const Coordinates place = temple ? temple->coords : Coordinates{element.xAbsolute, element.yAbsolute};
        _view->centerForRingMenu(place.x, place.y);
    }

    // Takes its own copy, as `updateFarmTownData` writes to it and the element on the map should
    // stay unchanged. Villages on an island other than the active town's do not react beyond the
    // sound.
    void onFarmTownSelected(BaseTileElement village) {
        const auto town = _towns->get_activeTown();
        if (!town || village.islandId != town->islandId) return;
        if (_features->isBattlepointVillagesEnabled) return onBattlePointVillageSelected(village);

        // The server time is in milliseconds, and the village wants whole seconds. A trade office
        // counts from its first level on.
        village.updateFarmTownData(toInt(_heartbeat->get_currentServertime() / 1000), _gameWorld->gameSpeed,
                                   _buildings->getBuildingLevelFor(town->id, "trade_office") > 0);
        onTownSelected(village);
    }

    void onBattlePointVillageSelected(const BaseTileElement& village) {
        const auto chain = BattlepointVillageNavigationTarget::chain(village.id);
        // Gives the village's screen a way back that leads to the map.
        chain->backNavigationObject = make<NavigationChain>(ViewStates::MAP);
        _navigation->dispatch(chain);
        // Centres with `moveCenterTo` and leaves `_isRingMenuToBeShown` alone, so no ring menu
        // follows when the movement ends.
        _view->moveCenterTo(village.xAbsolute, village.yAbsolute);
    }

    std::string _skinId;  // the skin that the player has chosen; the server may not have confirmed it yet
    // Set by a tap on a town, temple or farm town, and cleared by the next end of a movement or by
    // the signal that closes the menu.
    bool _isRingMenuToBeShown = false;
    Waiting _waiting;
    Timer _firstIconEnds{this, &Self::updateMapIcons};

    Inject<UIMapView> _view;

    Inject<AlliancePactsModel> _pacts;
    Inject<AssetManager> _assets;
    Inject<BattlepointsModel> _battlepoints;
    Inject<BuildingsModel> _buildings;
    Inject<DynamicMapDataModel> _map;
    Inject<FarmtownRelationsModel> _relations;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
    Inject<HeartbeatModel> _heartbeat;
    Inject<IslandQuestsModel> _quests;
    Inject<MapExtraInfoModel> _attacks;
    Inject<OlympusTemples> _temples;
    Inject<PlayerCitySkins> _skins;
    Inject<PlayerModel> _player;
    Inject<PlayerSettingsModel> _settings;
    Inject<ResetManager> _resets;
    Inject<StaticMapDataModel> _staticData;
    Inject<TakeoversModel> _takeovers;
    Inject<TownModel> _towns;

    Inject<ActivateMainMenuSignal> _activateMainMenu;
    Inject<ActivateUisSignal> _activateUis;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<CloseRingMenuSignal> _closeRingMenu;
    Inject<DeactivateUisSignal> _deactivateUis;
    Inject<DynamicMapdataUpdatedSignal> _dataUpdated;
    Inject<InitialViewInitializedSignal> _initialViewInitialized;
    Inject<JumpToCoordinatesSignal> _jumpTo;
    Inject<MapActivationSignal> _activation;
    Inject<MoveMapToCenterSignal> _moveTo;
    Inject<NavigationSignal> _navigation;
    Inject<PlayerCitySkinChangedSignal> _skinChanged;
    Inject<SetupRingMenuSignal> _setupRingMenu;
    Inject<ShowRingMenuSignal> _showRingMenu;
    Inject<SoundSignal> _sound;
    Inject<UpdateAllianceInformationSignal> _allianceChanged;
    Inject<UpdateMapdataForVisibleTilesSignal> _tilesUpdated;
};

void wireUIMapView(Wiring& wiring) { wiring.screen<UIMapView, MapViewMediator>(ViewStates::MAP); }

}  // namespace korvadia
