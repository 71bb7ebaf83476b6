#include "screens/town/TownOverview.h"

#include "messages/NavigationObject.h"
#include "models/buildings/DataBuildings.h"
#include "screens/town/BuildingOverlayMenu.h"
#include "screens/town/TownEvents.h"
#include "screens/town/TownOverviewCelebrationItem.h"
#include "screens/town/TownOverviewItemProgressBar.h"
#include "stage/Stage.h"
#include "ui/frames/StageShade.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/scroll/ZoomableScrollContainer.h"
#include "widgets/events/MermaidMapAnimationUi.h"
#include "widgets/events/SpawnPortalUi.h"

namespace korvadia {

namespace {

constexpr std::string_view INVALIDATION_FLAG_CELEBRATIONS = "celebrations";
constexpr int SPECIAL_BUILDING_SPOT_LEFT = 0, SPECIAL_BUILDING_SPOT_RIGHT = 1;
constexpr Point SHIP_SHIFT{-50, 25};
constexpr Point HAPPENING_POSITIONS[] = {{820, 800}, {600, 890}};  // the places of the gate and of the mermaid
constexpr double MAX_ZOOM = 1.75;
constexpr int START_RIGHT = 30;       // in design pixels, from the town's middle
constexpr int MOST_OVERSCROLL = 100;  // design pixels; the scenery ends a little further out

}  // namespace

// Steps all clips together at the stage's calm frame rate, even if the stage runs faster for a while.
class TownOverview::ClipStepper : public Animated {
public:
    explicit ClipStepper(TownOverview& town) : _step(&town, &TownOverview::stepClips) {}

    void advance(double seconds) override {
        _due += seconds * Stage::CALM_RATE;
        if (_due < 0.9) return;  // not 1, as a calm frame may come a little early
        _due = 0;
        _step();
    }

private:
    Callable<> _step;
    double _due = 0;
};

// The scene

TownOverview::TownOverview() : _clipStepper(make<ClipStepper>(*this)) {
    _background = _content->add<AssetLoadedImage>("background_new");
    addBorderScenery();
    _layers.bottomAnimations = _content->add<Container>();
    _buildingContainer = _content->add<Container>();
    _eventFigures = {_content->add<SpawnPortalUi>(), _content->add<MermaidMapAnimationUi>()};
    for (std::size_t i = 0; i < _eventFigures.size(); ++i)
        _eventFigures[i]->place(scaled(HAPPENING_POSITIONS[i].x), scaled(HAPPENING_POSITIONS[i].y));
    _celebrationsContainer = _content->add<Container>();
    _layers.progress = _content->add<TownProgressLayer>();
    _layers.names = _content->add<Container>();
    for (auto* layer : {_layers.bottomAnimations, _celebrationsContainer, _layers.names}) layer->set_touchable(false);

    addZoomContainer();
    listenToTouches();
}

TownOverview::~TownOverview() = default;

// Adds four strips of landscape round the town's picture, which continue its hills and shore.
void TownOverview::addBorderScenery() {
    const auto scenery = make<Container>();
    auto* const bottom = scenery->add<AssetLoadedImage>("border_bottom_add");
    auto* const right = scenery->add<AssetLoadedImage>("border_right_add");
    auto* const top = scenery->add<AssetLoadedImage>("border_top_add");
    auto* const left = scenery->add<AssetLoadedImage>("border_left_add");
    left->place(-left->get_width(), -top->get_height());
    top->place(0, -top->get_height());
    right->place(_background->get_width(), -top->get_height());
    bottom->place(0, _background->get_height());

    _additionalScrollArea = {std::round(left->get_width() * 0.25), std::round(top->get_height() * 0.55)};
    _scrollSize = {toInt(_background->get_width() + 2 * _additionalScrollArea.x),
                   toInt(_background->get_height() + 2 * _additionalScrollArea.y)};
    _content->addChildAt(scenery, 0);
    _content->place(_additionalScrollArea.x, _additionalScrollArea.y);
}

void TownOverview::addZoomContainer() {
    const Rect window = Stage::current().get_windowArea();
    auto* const zoom = add<ZoomableScrollContainer>(_viewport, toInt(_scrollSize.x), toInt(_scrollSize.y),
                                                    toInt(window.width), toInt(window.height));
    _zoomableScrollContainer = zoom;
    zoom->set_includeInLayout(false);
    zoom->set_snapsToPixels(true);
    // The view starts a little above the town's middle, and to its right. Otherwise, on a phone, the game's own buttons
    // would cover the clocks of barracks and academy. A wide window shows less of the town's height, so they would
    // cover the upper buildings.
    const double low = window.width > Stage::current().get_stageWidth() ? 1.2 : 0.5;
    zoom->set_startPosition(_scrollSize * 0.5 + Point(scaled(START_RIGHT), -_additionalScrollArea.y * low));
    zoom->set_startZoom(0);  // the lowest possible zoom
    zoom->set_pageThrowDuration(2);
    zoom->on(Scroller::SCROLL, this, &TownOverview::holdOverscroll);
}

void TownOverview::initialize() {
    fitWindow();
    get_stage()->resized.add(this, &TownOverview::fitWindow);
    get_stage()->clock().add(_clipStepper);
    registerForGuidance(*this, GuideViewNames::TOWN_OVERVIEW);
}

void TownOverview::onLeaveStage() {
    get_stage()->clock().remove(_clipStepper.get());
    _showNames.stop();
    Screen::onLeaveStage();
}

// At the lowest zoom the town is as high as the window, or higher if it would be too narrow then.
void TownOverview::fitWindow() {
    const Rect window = Stage::current().get_windowArea();
    auto& zoom = *_zoomableScrollContainer;
    zoom.place(window.x, window.y);
    zoom.resize(window.width, window.height);
    const bool wasAtLeast = zoom.get_currentZoom() <= zoom.get_minZoom();
    zoom.set_minZoom(std::max(window.height / _background->get_height(), window.width / _scrollSize.x));
    zoom.set_maxZoom(std::max(MAX_ZOOM, zoom.get_minZoom()));
    zoom.multiplyZoomFactorAroundPoint(wasAtLeast ? 0 : 1, {window.width / 2, window.height / 2});
    _showOrders.start(0);
}

// A finger can pull the town beyond its edge, but never so far that the scenery ends.
void TownOverview::holdOverscroll() {
    const auto& zoom = *_zoomableScrollContainer;
    const auto excess = [&](double position, double most) {
        const double beyond = (position - std::clamp(position, 0.0, std::max(0.0, most))) / zoom.get_currentZoom();
        return beyond - scaled(MOST_OVERSCROLL) * std::tanh(beyond / scaled(MOST_OVERSCROLL));
    };
    const Point size = _scrollSize * zoom.get_currentZoom();
    _viewport->set_pivot(-excess(zoom.get_horizontalScrollPosition(), size.x - zoom.get_width()),
                         -excess(zoom.get_verticalScrollPosition(), size.y - zoom.get_height()));
}

void TownOverview::navigate(const Ref<NavigationChain>& chain) {
    raise(TownOverviewEventMap::NAVIGATION_TRIGGERED, chain);
}

// Buildings and figures

void TownOverview::set_celebrations(std::vector<Ref<Celebration>> celebrations) {
    if (change(_animations.celebrations, std::move(celebrations), INVALIDATION_FLAG_CELEBRATIONS)) invalidate(DATA);
}

void TownOverview::draw() {
    Screen::draw();
    if (isInvalid(INVALIDATION_FLAG_CELEBRATIONS)) {
        _celebrationsContainer->removeChildren(true);
        for (const auto& celebration : _animations.celebrations)
            _celebrationsContainer->add<TownOverviewCelebrationItem>(*celebration);
    }
    if (isInvalid(DATA)) {
        updateBuildingUis();
        updateBuildingMenu();
    }
    if (isInvalid(SELECTED)) layoutBuildingMenu();
}

std::string_view TownOverview::getBuildingSpotTypeFor(std::string_view buildingType) {
    if (DataBuildings::isLeftSpecialBuilding(buildingType)) return DataBuildings::SPECIAL_BUILDINGS_1;
    if (DataBuildings::isRightSpecialBuilding(buildingType)) return DataBuildings::SPECIAL_BUILDINGS_2;
    return buildingType;
}

void TownOverview::updateBuildingUis() {
    _animations.areResearchOrdersRunning = !_researchOrders.empty();
    _animations.areGroundUnitOrdersRunning = !_groundUnitOrders.empty();
    for (const auto& [id, building] : _buildings) {
        building->isAnimated = _animations.isAnimated(id);
        const auto data = DataBuildings::getById(id);
        if (data && data->buildingGroup == DataBuildings::STANDARD_BUILDINGS) showOnSpot(id, building);
    }
    showOnSpot(DataBuildings::SPECIAL_BUILDINGS_1, getBuildingOnSpecialSpot(SPECIAL_BUILDING_SPOT_LEFT));
    showOnSpot(DataBuildings::SPECIAL_BUILDINGS_2, getBuildingOnSpecialSpot(SPECIAL_BUILDING_SPOT_RIGHT));
    showOnSpot(DataBuildings::PHOENICIAN_SALESMAN, _phoenicianTrader);
    showOnSpot(DataBuildings::SHIP, _colonizeShip);
    _buildingContainer->sortChildren([](const DisplayObject& a, const DisplayObject& b) {
        return static_cast<const BuildingUi&>(a).get_renderIndex() <
               static_cast<const BuildingUi&>(b).get_renderIndex();
    });
}

// Updates what stands on a site. The view of a site is kept, and so is its selection; only the ships' views are
// removed.
void TownOverview::showOnSpot(std::string_view spot, const Ref<Building>& building) {
    auto found = _buildingUis.find(spot);
    if (building) {
        if (found == _buildingUis.end()) {
            const Point shift = spot == DataBuildings::SHIP ? SHIP_SHIFT : Point();
            found = _buildingUis.emplace(spot, _buildingContainer->add<BuildingUi>(_layers, shift)).first;
        }
        found->second->show(building, getEarliestOrderOf(*building), getAdditionalOrderOf(spot));
    } else if (found != _buildingUis.end()) {
        if (_highlighted == found->second) _highlighted = nullptr;
        found->second->removeFromParent(true);
        _buildingUis.erase(found);
    }
}

// The building of the site's group that stands there or is ordered. Otherwise the group's first building, whose unbuilt
// picture shows the empty site.
Ref<Building> TownOverview::getBuildingOnSpecialSpot(int spot) const {
    const auto& group = DataBuildings::SPECIAL_BUILDING_GROUPS[spot];
    for (const std::string_view id : group) {
        const auto found = _buildings.find(id);
        if (found != _buildings.end() && (found->second->get_level() > 0 || _animations.isUnderConstruction(id)))
            return found->second;
    }
    return make<Building>(std::string(group.front()), 0);
}

Ref<BuildingOrderQueueItem> TownOverview::getEarliestOrderOf(const Building& building) const {
    for (const auto& order : _animations.buildingOrders) {
        if (order->itemType != building.get_buildingType()) continue;
        const auto item = make<BuildingOrderQueueItem>(order, building.get_level());
        item->isFirstItemInQueue = order == _animations.buildingOrders.front();
        return item;
    }
    return nullptr;
}

Ref<IOrder> TownOverview::getAdditionalOrderOf(std::string_view buildingType) const {
    const auto first = [](const Orders& orders) { return orders.empty() ? nullptr : orders.front(); };
    if (buildingType == DataBuildings::ACADEMY) return first(_researchOrders);
    if (buildingType == DataBuildings::BARRACKS) return first(_groundUnitOrders);
    if (buildingType == DataBuildings::DOCKS) return first(_navalUnitOrders);
    return nullptr;
}

// Time

void TownOverview::stepClips() {
    if (StageShade::liesOver(*get_stage())) return;
    const Rect seen = _zoomableScrollContainer->boundsIn(_content);
    for (const auto& [spot, building] : _buildingUis) building->stepClips(seen);
    for (auto* const figure : _eventFigures) figure->stepClip(seen);
}

double TownOverview::get_nextRefreshAt() const {
    double next = std::numeric_limits<double>::max();
    const auto watch = [&](const auto& activities) {
        for (const auto& activity : activities) next = std::min(next, activity->get_completedAtUTC() * 1000.0);
    };
    watch(_researchOrders);
    watch(_animations.celebrations);
    watch(_groundUnitOrders);
    return next;
}

void TownOverview::onHeartbeat(double serverTimeMs) {
    _animations.currentServerTimeMillis = serverTimeMs;
    if (serverTimeMs > get_nextRefreshAt()) raise(TownOverviewEventMap::ACTIVITY_FINISHED);
}

// Under another screen the town causes no frames: the clips stand still, and the countdowns are hidden.
void TownOverview::set_isActive(bool isActive) {
    set_touchable(isActive);
    if (std::exchange(_active, isActive) == isActive) return;
    _clipStepper->set_paused(!isActive);
    _layers.progress->set_visible(isActive);
    _showNames.stop();
    toggleBuildingNamesVisible(false);
    for (auto* const figure : _eventFigures) isActive ? figure->activate() : figure->deactivate();
    if (!isActive) return;
    set_contentVisible(true);
    bringEnteredIntoSight();
}

void TownOverview::set_contentVisible(bool isVisible) {
    if (isVisible || !_active) _zoomableScrollContainer->set_visible(isVisible);
}

}  // namespace korvadia
