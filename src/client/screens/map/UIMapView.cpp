/*
 * Shows a map that can be scrolled and zoomed, and turns its movements and taps into signals.
 * Atlases, map data and player data may arrive in any order; the first draw that finds them
 * complete builds the viewport, the tile manager and the scroll container, which are null or empty
 * until then. After that, changes of the container pass through onChangeZoomableScrollContainer to
 * updateViewport, which tells the tile manager what is seen and announces new tiles and chunks. A
 * touch picks an element when it begins and opens it, or zooms in on a town, when the finger is
 * lifted.
 */
#include "screens/map/UIMapView.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetManager.h"
#include "assets/TextureIdDictionary.h"
#include "models/map/MapNavigationTarget.h"
#include "screens/map/AttackSpotIcon.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/Kit.h"
#include "ui/frames/StageShade.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

namespace {

// The width of the visible part of the map, in map pixels: at the start, and at the highest zoom.
constexpr double ASPIRED_VISIBLE_PIXELS_STANDARD = 400, ASPIRED_VISIBLE_PIXELS_MIN = 250;
constexpr double ABSOLUTE_MIN_ZOOM = 0.3, ABSOLUTE_MAX_ZOOM = 3;
// Speeds in map pixels per frame. Above FLYING loading stops, and below SLOW it goes on.
constexpr double FLYING = 250, SLOW = 25;
constexpr int ISLAND_QUEST_ICON_CENTER_OFFSET_X = 10;

// Rounds to a number of significant digits: 1.2345 with 3 digits gives a unit of 100 and so 1.23.
// The number must be above zero because of the logarithm; forWidth ensures this with its lower
// limit.
double withDigits(double number, int digits) {
    const double unit = std::pow(10, digits - 1 - std::floor(std::log10(number)));
    return std::round(number * unit) / unit;
}

}  // namespace

// A stage 1000 wide gives a highest zoom of 4, cut to 3, and a start of 2.5. At 1400 the start
// would be 3.5, so it is held down to the highest zoom.
UIMapView::ZoomLevels UIMapView::ZoomLevels::forWidth(double stageWidth) {
    const double max =
        withDigits(std::clamp(stageWidth / ASPIRED_VISIBLE_PIXELS_MIN, ABSOLUTE_MIN_ZOOM, ABSOLUTE_MAX_ZOOM), 3);
    const double start = withDigits(std::max(stageWidth / ASPIRED_VISIBLE_PIXELS_STANDARD, ABSOLUTE_MIN_ZOOM), 2);
    return {ABSOLUTE_MIN_ZOOM, std::min(start, max), max};
}

// Rises in a straight line from 1 at zoom 0.5 or less to 15 at zoom 1 or more; zoom 0.75 gives 8.
double UIMapView::throwSpeedAt(double zoom) { return 1 + std::clamp((zoom - 0.5) / 0.5, 0.0, 1.0) * 14; }

UIMapView::UIMapView() { allow(Flaw::cut); }

// The tile manager was built on the viewport, so it goes before the screen's children. The cleared
// pointers make later calls, such as a draw, stop at their null checks.
void UIMapView::dispose() {
    _tileManager.reset();
    _zoomableScrollContainer = nullptr;
    _viewport = nullptr;
    stopListening();
    Screen::dispose();
}

// The parts

void UIMapView::loadAssets(AssetManager& assetManager) {
    for (const std::string_view name : TextureIdDictionary::NEEDED_MAP_ATLASES) {
        const auto atlas = TextureIdDictionary::get_instance().getAtlas(name);
        auto* const loaded = atlas ? assetManager.loadTextureAtlas(*atlas, {this, &UIMapView::onAtlasLoaded}) : nullptr;
        // An atlas that is there already is reported at once, otherwise the callback does it
        // later. A name that the dictionary doesn't know is passed on as null instead of being
        // skipped, because isReadyToBuild compares the count with the number of names.
        if (loaded || !atlas) onAtlasLoaded(loaded);
    }
}

void UIMapView::unloadAssets(AssetManager& assetManager) {
    for (const std::string_view name : TextureIdDictionary::NEEDED_MAP_ATLASES)
        if (const auto atlas = TextureIdDictionary::get_instance().getAtlas(name))
            assetManager.unloadAtlas(atlas.get(), {this, &UIMapView::onAtlasLoaded});
    // Starts the count afresh, so that a later loadAssets can reach the full number again.
    _atlasses = {};
}

void UIMapView::onAtlasLoaded(BaseTextureAtlas* atlas) {
    _atlasses.add(atlas);
    invalidate(DATA);
}

// The caller changes the factory after this returns, as setInitialPlayerData does. That is in
// time, because elements are rendered in draw and not here.
MapElementFactory& UIMapView::restyle() {
    if (_tileManager) _tileManager->forceDynamicDataRefresh();
    invalidate(DATA);
    return _factory;
}

void UIMapView::set_currentServerTimeInMs(double milliseconds) {
    _factory.lastUpdateTimeInSec = toInt(milliseconds / 1000);
}

void UIMapView::onVisibleTilesUpdate(const std::vector<Coordinates>& tiles) {
    if (_tileManager) _tileManager->onVisibleTilesUpdate(tiles);
    invalidate(DATA);
}

void UIMapView::draw() {
    Screen::draw();
    const bool isNew = !_viewport && isReadyToBuild();
    if (isNew) buildMap();
    if (!_tileManager) return;

    _tileManager->renderElements();
    // Comes after the first rendering, so that listeners find the elements in place. A listener
    // may dispose of the screen, which is why _viewport is tested once more below.
    if (isNew) onInitialized.dispatch();
    if (_viewport && !_zoomableScrollContainer->isScrolling()) reportFarmtowns();
}

// Besides the data a stage is needed, as buildMap takes the zoom levels from its width.
bool UIMapView::isReadyToBuild() const {
    return _atlasses.get_count() == std::ssize(TextureIdDictionary::NEEDED_MAP_ATLASES) && _staticMapData &&
           _dynamicMapData && _factory.playerData.activeTown && get_stage();
}

// The order matters. The tile manager and _zoom must be set before updateViewport, which uses the
// one and divides by the other, and _zoom is 0 until onZoomChanged reads it from the validated
// container. The listeners are added last, so the set-up itself doesn't run them.
void UIMapView::buildMap() {
    const int side = (_staticMapData->tilesPerRowAndColumn + 2) * MapConstants::TILE_DIMENSION;
    const Coordinates home = _factory.playerData.activeTown->coords;
    const auto viewport = make<MapViewport>(_atlasses, side);
    _viewport = viewport.get();
    _viewport->changeTownHighlightPosition({home.x, home.y});
    _viewport->showArrow(_arrow);
    _viewport->get_water().on(TOUCH, this, &UIMapView::onTouch);
    _tileManager.emplace(*_viewport, _factory, _staticMapData, _dynamicMapData);

    const auto container = make<ZoomableScrollContainer>(viewport, side, side, 1, 1);
    const auto zoom = ZoomLevels::forWidth(get_stage()->get_stageWidth());
    _zoomableScrollContainer = container.get();
    fitWindow();
    container->set_minZoom(zoom.min);
    container->set_maxZoom(zoom.max);
    container->set_startZoom(zoom.start);
    // A place asked for before the build wins over the active town.
    container->set_startPosition(_startPosition.value_or(Point(home.x, home.y)));
    addChild(container);
    container->validate();
    onZoomChanged();
    updateViewport();

    container->onChange.add(this, &UIMapView::onChangeZoomableScrollContainer);
    container->onScrollStartSignal.add(this, &UIMapView::onScrollOrZoomStart);
    container->onScrollCompleteSignal.add(this, &UIMapView::onScrollOrZoomComplete);
    container->onZoomCompleteSignal.add(this, &UIMapView::onScrollOrZoomComplete);
    get_stage()->resized.add(this, &UIMapView::fitWindow);
    get_stage()->on(StageShade::MOVED, this, &UIMapView::updateViewport);
    registerForGuidance(_viewport->get_attackSpotIcon(), GuideViewNames::ATTACK_SPOT_ICON);
}

void UIMapView::fitWindow() {
    const Rect area = Stage::current().get_windowArea();
    _zoomableScrollContainer->place(area.x, area.y);
    _zoomableScrollContainer->resize(area.width, area.height);
}

// Scrolling and zooming

void UIMapView::onChangeZoomableScrollContainer(Point, double zoom, bool isZooming, Point scrollChange) {
    if (isZooming) endApproach();
    // A jump, for instance by a resized window, doesn't count as a flight: no event would tell its end.
    const bool isScrolling = !isZooming && _zoomableScrollContainer->isScrolling();
    // The longer axis counts: a change of (-300, 40) is a step of 300 and stops loading. A
    // following step of 100 lies between the two limits and changes nothing; one of 20 lets
    // loading go on. The gap keeps the signal from flickering.
    const double step = isScrolling ? std::max(std::abs(scrollChange.x), std::abs(scrollChange.y)) : 0;
    // Stopping comes before updateViewport announces new tiles, so that its listeners already
    // know. Going on comes after it, when the tiles are up to date.
    if (step > FLYING) set_requestData(false);
    if (zoom != _zoom) onZoomChanged();
    updateViewport();
    if (step < SLOW) set_requestData(true);
}

void UIMapView::onZoomChanged() {
    _zoom = _zoomableScrollContainer->get_currentZoom();
    _zoomableScrollContainer->set_maxThrowSpeed(throwSpeedAt(_zoom));
    _viewport->fadeElements(_zoom);
    const bool isDetail = _zoom >= MapViewport::ELEMENT_FADE_END_END_LEVEL;
    // _isDetailZoom starts as true, so a map that opens with details sends nothing; listeners have
    // to begin with the same assumption.
    if (std::exchange(_isDetailZoom, isDetail) != isDetail) onZoomStatusChange.dispatch(isDetail);
}

void UIMapView::updateViewport() {
    const ZoomableScrollContainer& container = *_zoomableScrollContainer;
    const Point corner = container.contentAt({});
    // The window's size turned into map pixels: 800 wide at zoom 2 shows 400.
    const Rect seen{corner.x, corner.y, container.get_width() / _zoom, container.get_height() / _zoom};
    // An empty rectangle leaves nothing to animate while the screen is inactive or under a shade.
    // The tile manager still gets the real area, so tiles stay current.
    _viewport->animateWithin(_isActive && !StageShade::liesOver(Stage::current()) ? seen : Rect());

    const MapRange before = _tileManager->get_tiles();
    _tileManager->updateViewport(seen);
    const MapRange tiles = _tileManager->get_tiles(), chunks{chunkOf(tiles.min), chunkOf(tiles.max)};
    // Chunks are worked out from the tiles, so with the same tiles they can't have changed either.
    if (tiles == before) return;
    invalidate(DATA);
    onDisplayedTilesChanged.dispatch(tiles.min, tiles.max);
    if (std::exchange(_chunks, chunks) != chunks) onDisplayedChunkChanged.dispatch(chunks.min, chunks.max);
}

void UIMapView::onScrollOrZoomStart() {
    ScrollOrZoomStart.dispatch();
    endApproach();
    // Drops the pressed element, so that lifting the finger after a scroll doesn't open it.
    press(nullptr);
}

void UIMapView::onScrollOrZoomComplete() {
    set_requestData(true);  // first, so that the next signal checks the age of the chunks that are now visible
    onCheckDynamicDataRefresh.dispatch();
    ScrollOrZoomComplete.dispatch();
    // The listeners above may have disposed of the screen.
    if (_viewport) reportFarmtowns();
}

void UIMapView::set_requestData(bool requestData) {
    if (std::exchange(_requestData, requestData) != requestData) onRequestDataStatusChange.dispatch(requestData);
}

void UIMapView::reportFarmtowns() {
    if (_viewport->takeFarmtownsChange()) bubble(REFRESH_FARMTOWNS, _viewport->farmtownsOnMap);
}

// Moving the map

void UIMapView::navigate(const Ref<NavigationChain>& chain) {
    // Takes the target out of the chain, so that running the same chain again doesn't pull the map
    // back.
    if (const auto place = std::exchange(chain->targetAs<MapNavigationTarget>()->targetCoordinates, {}))
        moveCenterTo(place->x, place->y, true);
}

void UIMapView::moveCenterTo(double x, double y, bool showPositionArrow) {
    endApproach();
    if (showPositionArrow) set_arrow(Point(x, y));
    // Kept for two uses: buildMap starts here if there is no container yet, and hasArrived
    // compares the centre with it.
    _startPosition = {x, y};
    if (_zoomableScrollContainer) _zoomableScrollContainer->moveTargetPointToPosition(x, y);
}

void UIMapView::moveToAndHighlightTown(int x, int y) {
    if (_viewport) {
        _viewport->changeTownHighlightPosition({x, y});
        updateViewport();
    }
    moveCenterTo(x, y);
}

void UIMapView::centerForRingMenu(int xPosition, int yPosition) {
    Stage::current().pageTurned();  // ends all touches, as the map moves away from under the finger
    moveCenterTo(xPosition + MapViewport::ELEMENT_CENTER_OFFSET_X, yPosition + MapViewport::ELEMENT_CENTER_OFFSET_Y);
}

// Also false if moveCenterTo was never called, even when the map still stands on the active town
// where it opened.
bool UIMapView::hasArrived() const {
    return _zoomableScrollContainer && _startPosition && _zoomableScrollContainer->isCentredOn(*_startPosition);
}

void UIMapView::hideArrowAtCoordinates(Point coordinates) {
    // An arrow may point at the place itself or 10 pixels to its left: for (500, 300) both (500,
    // 300) and (490, 300) are hidden. An empty _arrow equals neither.
    if (_arrow == coordinates || _arrow == coordinates - Point(ISLAND_QUEST_ICON_CENTER_OFFSET_X, 0)) set_arrow({});
}

void UIMapView::set_arrow(std::optional<Point> place) {
    _arrow = place;
    if (_viewport) _viewport->showArrow(place);
}

void UIMapView::set_isActive(bool isActive) {
    // Stored even before the build, since buildMap's call of updateViewport reads it. The rest
    // needs the viewport.
    _isActive = isActive;
    set_touchable(isActive);
    if (!_viewport) return;
    press(nullptr);
    updateViewport();
}

// The guide

std::optional<Rect> UIMapView::get_highlightRectangle() const {
    const Point middle = Stage::current().get_windowArea().center();
    return Rect{middle.x - scaled(25), middle.y - scaled(25), scaled(50), scaled(50)};
}

void UIMapView::set_isScrollable(bool isScrollable) {
    if (!_zoomableScrollContainer) return;
    const auto policy = isScrollable ? Scroller::Policy::automatic : Scroller::Policy::off;
    _zoomableScrollContainer->set_horizontalScrollPolicy(policy);
    _zoomableScrollContainer->set_verticalScrollPolicy(policy);
}

Ref<BaseTileElement> UIMapView::getElementOnStageByTypeAndId(std::string_view elementType, int elementId) const {
    return _viewport ? _viewport->getElementOnStageByTypeAndId(elementType, elementId) : nullptr;
}

// Taps

void UIMapView::onTouch(const Touches& touches) {
    const Touch* const touch = touches.on(_viewport->get_water());
    // A second finger means a zoom and not a tap, so it drops the pressed element just as a
    // cancelled touch does.
    if (!touch || touch->phase == TouchPhase::cancelled || touches.countOn(*this) > 1) return press(nullptr);

    if (touch->phase == TouchPhase::began) {
        const auto element = elementUnder(*touch);
        // Holds a gliding map still, so that the element stays under the finger until it is
        // lifted.
        if (element && _isDetailZoom) _zoomableScrollContainer->stopScrolling();
        press(element);
    } else if (const auto tapped = _selectedTarget; tapped && touch->phase == TouchPhase::ended) {
        press(nullptr);
        if (!_isDetailZoom) return approach(*tapped, touch->in(*_zoomableScrollContainer));
        // the player has found the place, so its arrow goes
        hideArrowAtCoordinates({double(tapped->xAbsolute), double(tapped->yAbsolute)});
        // A data update during the touch may have put a new element in the same place. If it
        // stands for the same thing, the newer one is sent, otherwise the one first pressed.
        const auto latest = elementUnder(*touch);
        onMapElementTriggeredSignal.dispatch(latest && isSameThing(*latest, *tapped) ? *latest : *tapped);
    }
}

Ref<BaseTileElement> UIMapView::elementUnder(const Touch& touch) const {
    const Point place = touch.in(*_viewport);
    // The radius is divided by the zoom to stay equal on the screen: 40 pixels there are 80 on the
    // map at zoom 0.5.
    return _isDetailZoom ? _viewport->interactiveAt(place) : _viewport->townNear(place, scaled(40) / _zoom);
}

// On a map that is zoomed out a town is too small to open. A tap zooms in on it.
void UIMapView::approach(const BaseTileElement& town, Point onWindow) {
    _zoomableScrollContainer->stopScrolling();
    endApproach();
    _approached = onWindow;
    const auto tween = make<Tween>(this, 0.4, ease::quadraticInOut);
    tween->to(&UIMapView::get_zoom, &UIMapView::set_zoom, ZoomLevels::forWidth(get_stage()->get_stageWidth()).start);
    // The coordinates are copied, because the town's element may be replaced while the zoom runs.
    // The town is centred before completion is announced, so listeners see the final place.
    tween->onComplete = {this, [this, x = town.xAbsolute, y = town.yAbsolute] {
                             moveCenterTo(x + MapViewport::ELEMENT_CENTER_OFFSET_X,
                                          y + MapViewport::ELEMENT_CENTER_OFFSET_Y);
                             onScrollOrZoomComplete();
                         }};
    get_stage()->clock().add(tween);
    _approach = tween;
}

// Stops the zoom, for instance because the player moves the map.
void UIMapView::endApproach() {
    if (const auto tween = std::exchange(_approach, nullptr)) Stage::current().clock().remove(tween.get());
}

// Leaves _zoom alone; that follows when the container reports the change.
void UIMapView::set_zoom(double zoom) { _zoomableScrollContainer->setFixedZoomAroundPoint(zoom, _approached); }

// The one place that sets _selectedTarget, so that the viewport's pressed look can't drift from
// it. Needs a built map.
void UIMapView::press(Ref<BaseTileElement> element) {
    _selectedTarget = std::move(element);
    _viewport->set_pressed(_selectedTarget);
}

}  // namespace korvadia
