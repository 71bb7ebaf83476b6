/*
 * Turns touches on the town into selection, menu content, navigation and scrolling. Raw touches
 * stop a thrown town and rule out taps, while the touch helper reports single and double taps. A
 * single tap offers the touch to the event figures first, then records the building in
 * _clickedBuildingItem and _highlighted; a double tap enters a building if it is the recorded one.
 * The menu is filled while both pointers name the same building and is reset otherwise. For the
 * guide, a building's static highlight area is scaled to the content, mapped to the screen or
 * scrolled to the middle.
 */
#include <ranges>

#include "models/buildings/DataBuildings.h"
#include "screens/town/BuildingOverlayMenu.h"
#include "screens/town/TownEvents.h"
#include "screens/town/TownOverview.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/scroll/ZoomableScrollContainer.h"
#include "widgets/events/TownFigure.h"

namespace korvadia {

namespace {

// How long a finger must rest before the building names appear. A shorter touch stops the timer
// first, so a quick tap doesn't flash the names.
constexpr double NAMES_DELAY = 200;                                      // ms
constexpr int ORDERS_SIDE = 110, ORDERS_TOP = 240, ORDERS_BOTTOM = 250;  // the margins that the game's own buttons take

}  // namespace

// Touches

void TownOverview::listenToTouches() {
    _viewport->on(TOUCH, this, &TownOverview::onTouch);
    _viewport->on(TOUCH, &_touchHelper, &ATouchHelper::onTouch);
    _touchHelper.on(ATouchHelper::SINGLE_TAP_EVENT, this, &TownOverview::onSingleTap);
    _touchHelper.on(ATouchHelper::DOUBLE_TAP_EVENT, this, &TownOverview::onDoubleTap);
    // A drag reaches the helper through the same onScroll that two fingers use, so it doesn't end
    // as a tap.
    _zoomableScrollContainer->onScrollStartSignal.add(&_touchHelper, &ATouchHelper::onScroll);
    _zoomableScrollContainer->on(TOUCH, this, &TownOverview::onShowBuildingNames);
}

// A touch stops a thrown town. With two fingers it isn't a tap.
void TownOverview::onTouch(const Touches& touches) {
    const Touch* const touch = touches.on(*_viewport);
    // The pending move towards the orders is stopped as well, or it would pull the town away under
    // the new touch.
    if (touch && touch->phase == TouchPhase::began) _zoomableScrollContainer->stopScrolling(), _showOrders.stop();
    if (touches.countOn(*_viewport) > 1) _touchHelper.onScroll();
}

// Shows the names while a finger rests on the town. The code after the isGone test runs once the
// touch has ended.
void TownOverview::onShowBuildingNames(const Touches& touches) {
    const Touch* const touch = touches.on(*_zoomableScrollContainer);
    if (!touch) return;
    if (touch->phase == TouchPhase::began && !get_isScrollingDeactivated()) _showNames.start(NAMES_DELAY);
    if (!touch->isGone()) return;
    // The timer is stopped before the names are hidden, as it could otherwise show them after the
    // finger has left.
    _showNames.stop();
    toggleBuildingNamesVisible(false);
}

void TownOverview::toggleBuildingNamesVisible(bool isVisible) {
    for (const auto& [spot, building] : _buildingUis) building->toggleBuildingNameVisible(isVisible);
}

// If areas overlap, the building further back is meant.
TownOverviewBuildingUi* TownOverview::getTouchedBuilding(const Touch& touch) const {
    // Hit areas are kept in unscaled units, so the touch is divided by the total scale. With a
    // scale of 2, a touch at (300, 100) on the content is tested as (150, 50). areaOf converts the
    // other way.
    const Point point = touch.in(*_content) * (1 / KorvaDeviceCapabilities::totalScale);
    // The lowest index is tested first and the first hit wins. The cast isn't checked at run time,
    // so _buildingContainer must hold nothing but buildings.
    for (int i = 0; i < _buildingContainer->numChildren(); ++i)
        if (auto* const building = static_cast<BuildingUi*>(_buildingContainer->childAt(i));
            building->isInHitArea(point))
            return building;
    return nullptr;
}

// Searches from the end of the list, so of two overlapping figures the later one gets the touch.
// This is the opposite order to getTouchedBuilding.
TownFigure* TownOverview::getTouchedFigure(const Touch& touch) const {
    const auto isTouched = [&](TownFigure* figure) { return figure->hitTest(touch.in(*figure)); };
    const auto found = std::ranges::find_if(_eventFigures | std::views::reverse, isTouched);
    return found == _eventFigures.rend() ? nullptr : *found;
}

void TownOverview::onSingleTap(const Touch& touch) {
    if (_zoomableScrollContainer->isScrolling()) return;
    // A figure takes the tap for itself: the selection stays as it was, even if a building lies
    // beneath.
    if (auto* const figure = getTouchedFigure(touch)) return figure->raise(TownFigure::TAPPED);
    BuildingUi* const building = getTouchedBuilding(touch);
    // A building without a group can glow but isn't recorded as clicked. The two pointers then
    // differ, so layoutBuildingMenu resets the menu and onDoubleTap doesn't enter the building.
    const bool isPlace = building && building->get_buildingData().buildingGroup != DataBuildings::NO_GROUP;
    _clickedBuildingItem = isPlace ? building : nullptr;
    handleSelectionGlow(building);
    if (building && building->get_buildingType() == DataBuildings::PHOENICIAN_SALESMAN)
        bubble(TownOverviewEventMap::ON_PHOENICIAN_TRADER_CLICKED);
}

// Enters the building that an earlier single tap left in _clickedBuildingItem. If the double tap
// lands on another building or on empty ground, it just removes the highlight.
void TownOverview::onDoubleTap(const Touch& touch) {
    if (getTouchedFigure(touch)) return;
    const BuildingUi* const building = getTouchedBuilding(touch);
    // This clears _highlighted but leaves _clickedBuildingItem alone, which the next line still
    // needs.
    handleSelectionGlow(nullptr);
    if (building && building == _clickedBuildingItem) handleBuildingNavigationTo(*building);
}

void TownOverview::handleBuildingNavigationTo(const BuildingUi& building) {
    using Wish = BuildingOverlayNavigationConstants;
    const std::string& id = building.get_buildingType();
    // The level is tested first: a special building that is already built opens like the others,
    // and its info page is for level 0.
    if (building.get_building().get_level() > 0) return bubble(Wish::SELECT_BUILDING, id);
    if (DataBuildings::isLeftSpecialBuilding(id)) return bubble(Wish::SPECIAL_BUILDING_LEFT_INFO);
    if (DataBuildings::isRightSpecialBuilding(id)) return bubble(Wish::SPECIAL_BUILDING_RIGHT_INFO);
    raise(Wish::BUILDING_INFO, id);
}

// Selection and menu

// Moves the highlight to a building. If that building had it already, the highlight goes.
void TownOverview::handleSelectionGlow(BuildingUi* building) {
    // Comes before the early return, so that removing a highlight refreshes the selection as well.
    invalidate(SELECTED);
    // Emptying the field first makes a repeated tap a toggle. Tapping A lights A; tapping A again
    // finds A as the former one and returns with nothing highlighted; tapping B instead puts out A
    // and lights B.
    BuildingUi* const former = std::exchange(_highlighted, nullptr);
    if (former) former->set_isSelected(false);
    if (!building || building == former) return;
    _highlighted = building;
    building->set_isSelected(true);
    // not at once, as the second tap of a double tap must still find the building in its place
    _showOrders.start(ATouchHelper::DOUBLE_TAP_TIMEOUT);
}

// Moves the town until the selected building's clocks and gold buttons aren't covered by the game's own buttons.
void TownOverview::bringOrdersIntoSight() {
    auto& zoom = *_zoomableScrollContainer;
    // No value means that nothing is highlighted or that the building has no bars to show, and the
    // town stays where it is.
    const auto bars = _highlighted ? _highlighted->boundsOfBars(&zoom) : std::nullopt;
    if (!bars || get_isScrollingDeactivated()) return;
    const double side = scaled(ORDERS_SIDE), top = scaled(ORDERS_TOP), bottom = scaled(ORDERS_BOTTOM);
    // Gives the signed distance to scroll on one axis, 0 if the range is already free. With least
    // 110 and most 890, a range of 50 to 200 gives -60, 850 to 950 gives 60, and 300 to 500 gives
    // 0. If a range is too long for the free space, its start decides.
    const auto way = [](double from, double to, double least, double most) {
        return from < least ? from - least : std::max(0.0, to - most);
    };
    zoom.scrollToPosition(
        zoom.get_horizontalScrollPosition() + way(bars->x, bars->right(), side, zoom.get_width() - side),
        zoom.get_verticalScrollPosition() + way(bars->y, bars->bottom(), top, zoom.get_height() - bottom));
}

// When the player comes back from a building near the window's edge, scrolls that building to the middle: the game's
// own buttons could cover its orders.
void TownOverview::bringEnteredIntoSight() {
    // The exchange empties _entered whatever happens next, so one return scrolls the town at most
    // once.
    const auto building = DataBuildings::getById(std::exchange(_entered, {}));
    if (!building || get_isScrollingDeactivated()) return;
    const Rect area = areaOf(*building);
    const double width = _zoomableScrollContainer->get_width(), height = _zoomableScrollContainer->get_height();
    // The middle half of the window. At 1000 by 600 it spans 250 to 750 and 150 to 450: a building
    // centred at (600, 400) stays put, one at (800, 300) is scrolled to the middle.
    const Rect free{width / 4, height / 4, width / 2, height / 2};
    if (!area.isEmpty() && !free.contains(_content->matrixTo(_zoomableScrollContainer).bounds(area).center()))
        moveTo(area);
}

// Returns true if there was a highlight to remove, and false if the step back changed nothing
// here.
bool TownOverview::stepBack() {
    if (!_highlighted) return false;
    handleSelectionGlow(nullptr);
    return true;
}

void TownOverview::resetBuildingSelections() {
    if (_highlighted) _highlighted->set_isSelected(false);
    _highlighted = _clickedBuildingItem = nullptr;
}

// Compares the type of the building's spot, not the building's own type, so callers must pass a
// spot type.
bool TownOverview::isBuildingSelected(std::string_view buildingType) const {
    return _clickedBuildingItem && _highlighted &&
           getBuildingSpotTypeFor(_highlighted->get_buildingType()) == buildingType;
}

void TownOverview::set_buildingOverlayMenu(Ref<BuildingOverlayMenu> menu) {
    _buildingOverlayMenu = std::move(menu);
    if (_buildingOverlayMenu) registerForGuidance(*_buildingOverlayMenu, GuideViewNames::BUILDING_MENU);
}

void TownOverview::layoutBuildingMenu() {
    if (!_buildingOverlayMenu) return;
    // Both pointers must agree. After a second tap on the same building it is still the clicked
    // one but no longer highlighted, so the menu is reset.
    if (_clickedBuildingItem && _clickedBuildingItem == _highlighted) {
        // Remembers what the menu was filled for. updateBuildingMenu compares this with the
        // clicked building to notice that the site now holds another one.
        _menuBuildingType = _clickedBuildingItem->get_buildingType();
        _buildingOverlayMenu->setBuildingInformation(getClickedBuildingInfo());
    } else {
        _menuBuildingType = TownOverviewModel::NO_BUILDING_SELECTED;
        _buildingOverlayMenu->reset();
    }
    // Raised in both cases, so listeners also learn that nothing is selected any more.
    raise(TownOverviewEventMap::BUILDING_SELECTED, _menuBuildingType);
    _buildingOverlayMenu->validate();
}

// Another town may have another building on the selected site. Then the menu opens anew.
void TownOverview::updateBuildingMenu() {
    if (!_buildingOverlayMenu || !_clickedBuildingItem) return;
    _buildingOverlayMenu->updateLevelAndUpgradeStatus(getClickedBuildingInfo());
    if (_buildingOverlayMenu->get_isOpen() && _menuBuildingType != _clickedBuildingItem->get_buildingType())
        invalidate(SELECTED);
}

// Needs a clicked building, as the pointer is followed without a test. Both callers check it
// first.
BuildingInfoData TownOverview::getClickedBuildingInfo() const {
    const BuildingUi& clicked = *_clickedBuildingItem;
    BuildingInfoData info;
    info.buildingType = clicked.get_buildingType();
    info.buildingName = clicked.get_buildingName();
    info.buildingLevel = clicked.get_building().get_level();
    // 0 means no work on the building, 1 an upgrade under way, and -1 work that isn't an upgrade.
    info.upgradeStatus = !clicked.get_isInConstruction() ? 0 : clicked.get_isBeingUpgraded() ? 1 : -1;
    info.canUpgrade = canUpgradeBuilding(info.buildingType);
    info.canJustDemolish = clicked.get_canJustDemolish();
    return info;
}

void TownOverview::set_buildingBuildData(Ref<BuildingBuildData> data) {
    _buildingBuildData = std::move(data);
    if (_buildingOverlayMenu && _clickedBuildingItem)
        _buildingOverlayMenu->setBuildingUpgradeStatus(canUpgradeBuilding(_clickedBuildingItem->get_buildingType()));
}

bool TownOverview::canUpgradeBuilding(std::string_view buildingType) const {
    // Until the build data are there, an upgrade counts as possible. Afterwards a building that is
    // missing from the data counts as not upgradable.
    if (!_buildingBuildData) return true;
    const auto data = _buildingBuildData->getBuildingDataFor(buildingType);
    return data && data->canUpgrade;
}

// The guide

Rect TownOverview::areaOf(const BuildingStaticData& building) {
    const double scale = KorvaDeviceCapabilities::totalScale;
    // Scales position and size alike: with a scale of 2, an area at (10, 20) of 30 by 40 becomes
    // one at (20, 40) of 60 by 80.
    return Matrix{scale, 0, 0, scale, 0, 0}.bounds(building.guidanceHighlight);
}

std::optional<Rect> TownOverview::getHighlightRectForBuilding() const {
    const auto data = DataBuildings::getById(_currentTutorialBuildingType);
    return data ? std::optional(areaOf(*data)) : std::nullopt;
}

// Gives no rectangle once the menu is open for the wanted building, as the guide needn't point at
// the building any more. The mapping is worked out on every call, so the result follows the town's
// scroll position.
std::optional<Rect> TownOverview::get_highlightRectangle() const {
    const auto area = getHighlightRectForBuilding();
    if (!area || (_buildingOverlayMenu && _buildingOverlayMenu->isOpenForBuildingType(_currentTutorialBuildingType)))
        return {};
    return _content->matrixTo(nullptr).bounds(*area);
}

void TownOverview::scrollToTutorialBuilding() {
    const auto area = getHighlightRectForBuilding();
    if (!area) return;
    // Raised only when there is a target, so an unknown building doesn't block the player's input.
    raise(TownOverviewEventMap::DISABLE_INTERACTION_FOR_TUTORIAL);
    moveTo(*area);
}

void TownOverview::moveTo(const Rect& area) {
    const Point middle = area.center() + _additionalScrollArea;
    _zoomableScrollContainer->moveTargetPointToPosition(middle.x, middle.y);
}

// The guide also stops the zoom, as it would move the target away from the arrow.
void TownOverview::set_isScrollable(bool isScrollable) {
    const auto policy = isScrollable ? Scroller::Policy::automatic : Scroller::Policy::off;
    _zoomableScrollContainer->set_horizontalScrollPolicy(policy);
    _zoomableScrollContainer->set_verticalScrollPolicy(policy);
    // get_isScrollingDeactivated reads this flag. Turning it off therefore also holds back the
    // building names and the two automatic moves, bringOrdersIntoSight and bringEnteredIntoSight.
    _zoomableScrollContainer->set_isEnabled(isScrollable);
}

// Callers ask this themselves. moveTo doesn't, so scrollToTutorialBuilding can still move a town
// that the guide has locked.
bool TownOverview::get_isScrollingDeactivated() const { return !_zoomableScrollContainer->get_isEnabled(); }

}  // namespace korvadia
