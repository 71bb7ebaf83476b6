/*
 * Registers a holder's screens, opens the first one and leads from one to the next. Requests
 * arrive in `onChangeScreen`; for a tab's screen it selects the tab, whose event then calls
 * `showScreen`, while details and holders without tabs go there directly. Screens that are not
 * details are pushed onto the view stack in `_navVO`, which the back button reads. A detail stays
 * off the stack and names the screen it closes to. The navigation must be set before `initialize`,
 * as the registration and the first screen depend on it.
 */
#include "widgets/holder/BaseScreenHolder.h"

#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/frames/SimpleBackground.h"
#include "ui/frames/WindowSides.h"
#include "ui/guidance/GuidanceSignals.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "widgets/header/ScreenHeader.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/ScreenHeaderLeaves.h"

namespace korvadia {

BaseScreenHolder::BaseScreenHolder() : _header(make<ScreenHeader>()) {
    _header->onBaseScreenHolderBack.add(this, &BaseScreenHolder::onHandleBackbutton);
    _navigator->on(ScreenNavigator::TRANSITION_COMPLETE, this, &BaseScreenHolder::onScreenNavigatorChangeHandler);
    _transitionManager.duration = 0.4;
}

BaseScreenHolder::~BaseScreenHolder() = default;

// The holder's screens

void BaseScreenHolder::addScreenWithoutTabbarButton(const std::string& screenId, Factory<DisplayObject> screen) {
    // The screen that is added first, with or without a tab, is the one to open when the
    // navigation names no other.
    if (_firstScreenID.empty()) _firstScreenID = screenId;
    if (!screen) screen = NotBuildYetContent::unlessThereIs({ScreenRow::HOLDER_SCREEN, screenId, _navVO->viewstateId});
    // The factory is wrapped, so each screen that the navigator makes goes through `makeScreen`
    // and is connected there.
    _navigator->addScreen(screenId, Factory<DisplayObject>([this, screen] { return makeScreen(screen); }));
}

void BaseScreenHolder::addTabbarScreen(const std::string& screenId, std::string label, Factory<DisplayObject> screen) {
    addScreenWithoutTabbarButton(screenId, std::move(screen));
    _tabbarData.push_back({screenId, std::move(label)});
}

void BaseScreenHolder::addDetailScreen(const std::string& screenId, std::string onCloseScreenID, bool useBackButton,
                                       Factory<DisplayObject> screen) {
    addScreenWithoutTabbarButton(screenId, std::move(screen));
    // An entry in this map is what makes a screen a detail. The other functions tell the two kinds
    // apart by looking up the id here.
    _additionalDetailScreenData[screenId] = {std::move(onCloseScreenID), useBackButton};
}

// Makes a screen and listens to its signals while it is the open one.
Ref<DisplayObject> BaseScreenHolder::makeScreen(const Factory<DisplayObject>& factory) {
    const auto screen = factory();
    if (auto* const expecter = dynamic_cast<IInitialDataExpecter*>(screen.get())) expecter->set_navVo(_navVO);
    if (auto* const item = dynamic_cast<IBaseScreenHolderItem*>(screen.get())) {
        item->onChangeScreenSignal.add(this, [this, item](const std::string& id, const Properties& properties) {
            // During a slide the new screen is already the active one, so a late signal from the
            // one that leaves is ignored.
            if (item == get_activeScreen()) onChangeScreen(id, properties);
        });
        item->onChangeHeaderTitleSignal.add(this, [this, item](const std::string& title) {
            if (item == get_activeScreen()) onChangeHeaderTitle(title);
        });
    }
    return screen;
}

IBaseScreenHolderItem* BaseScreenHolder::get_activeScreen() const {
    return dynamic_cast<IBaseScreenHolderItem*>(_navigator->get_activeScreen());
}

void BaseScreenHolder::updateScreenData(const Value& data) {
    if (auto* const screen = get_activeScreen()) screen->update(data);
}

void BaseScreenHolder::offerRetry(bool hasFailed) {
    // Remembered for screens that open later: `onScreenNavigatorChangeHandler` offers the retry
    // again after each change of screen.
    _hasFailed = hasFailed;
    auto* const screen = dynamic_cast<IRetryOffering*>(_navigator->get_activeScreen());
    if (screen && isReadByHolder(get_activeScreenID())) screen->offerRetry(hasFailed);
}

void BaseScreenHolder::onChangeHeaderTitle(const std::string& title) { _header->set_title(title); }

// The holder's parts

void BaseScreenHolder::initialize() {
    if (get_stage() && std::isnan(get_givenWidth())) {
        get_stage()->resized.add(this, &BaseScreenHolder::fitStage);
        fitStage();
    }
    // Must run before the lines below: it supplies the title, the tabs and the screens that they
    // read.
    preinitialize();
    _bg = add<SimpleBackground>();
    _bg->showProcessionOf(_navVO->viewstateId, *this);
    add<WindowSides>();
    _header->set_title(_headerTitle);
    addChild(_header);
    if (!_tabbarData.empty()) addTabbar();
    _navigator->resize(get_width(), get_height());
    addChild(_navigator);
    if (_tabbar) _headerLeaves = add<ScreenHeaderLeaves>();
    // Comes last, since it may select a tab and needs the navigator to have its size.
    showFirstScreen();
}

void BaseScreenHolder::fitStage() {
    resize(Stage::current().get_stageWidth(), Stage::current().get_stageHeight());
    invalidate(SIZE);  // the window's size may have changed
}

void BaseScreenHolder::addTabbar() {
    _pageIndicator = add<PageIndicator>();
    _pageIndicator->set_pageCount(static_cast<int>(_tabbarData.size()));
    _tabbar = add<TabBar>();
    _tabbar->set_width(get_width());
    _tabbar->set_data(_tabbarData);
    _tabbar->on(TabBar::SELECTED_ELEMENT, this, &BaseScreenHolder::onTabChange);
}

void BaseScreenHolder::draw() {
    // The background fills the window's area, which can differ from the holder's own bounds.
    // Without a stage, those bounds serve instead.
    const Rect window = get_stage() ? get_stage()->get_windowArea() : localBounds();
    _bg->set_y(window.y);
    _bg->resize(get_width(), window.height);
    _header->set_y(scaled(OverlayFrameOffsets::getAdjustedTopOffset(0)));
    _header->set_width(get_width());
    // The header is laid out at once, because `placeTabbar` reads its lower rim and the position
    // for the tabs.
    _header->validate();
    _navigator->resize(get_width(), get_height());
    _navigator->set_clip(localBounds());
    if (_tabbar) placeTabbar();
}

void BaseScreenHolder::placeTabbar() {
    _headerLeaves->set_ownerWidth(get_width());
    const double rim = _header->get_y() + _header->get_yBackgroundLowerRim();
    // Lifts the leaves above the rim by 12.68 percent of their height: with the rim at 200 and
    // leaves 100 high, 187.32 is cut to 187.
    _headerLeaves->set_y(std::trunc(rim - 0.1268 * LayoutItem(*_headerLeaves).height()));
    _tabbar->set_width(get_width());
    _tabbar->set_coveredEnds(_headerLeaves->get_leafWidth());
    _tabbar->set_y(_header->get_yPosForTabbar());
    const double below = _tabbar->get_y() + LayoutItem(*_tabbar).height() + 10 * KorvaDeviceCapabilities::totalScale;
    _pageIndicator->place(std::trunc((get_width() - LayoutItem(*_pageIndicator).width()) / 2), std::trunc(below));
}

// From screen to screen

void BaseScreenHolder::showFirstScreen() {
    // If the navigation names a tab's screen, selecting the tab is enough, as `onTabChange` then
    // shows it.
    if (_tabbar && _tabbar->setSelectedScreenID(_navVO->get_topmostViewstackItem())) return;
    const Value& further = _navVO->deeplinkAdditionalProperties;
    if (_navVO->get_topmostViewstackItem().empty()) {
        // With an empty stack, a text in the further properties is taken as a screen id, but only
        // if the navigator knows that screen. Otherwise the holder starts with `_firstScreenID`.
        const bool namesScreen = further.isText() && _navigator->hasScreen(further.as<std::string>());
        _navVO->resetViewStackWithInitialScreenId(namesScreen ? further.as<std::string>() : _firstScreenID);
    }
    const auto given = further.object<ScreenPropertiesVo>();
    onChangeScreen(_navVO->get_topmostViewstackItem(), given ? given->properties : Properties());
}

void BaseScreenHolder::onChangeScreen(const std::string& screenId, const Properties& screenProperties) {
    // Stays null unless the requested screen is already open. In that case the properties are also
    // set on it directly, besides being kept in the navigator.
    auto* const shown =
        screenId == get_activeScreenID() ? dynamic_cast<Control*>(_navigator->get_activeScreen()) : nullptr;
    for (auto& [name, value] : screenProperties) {
        _navigator->setScreenProperty(screenId, name, value);
        if (shown) shown->setProperty(name, value);
    }
    // A detail has no tab, so it is shown directly even in a holder with tabs. If the tab bar does
    // not take an id, just the header's detail mode is ended.
    if (!_tabbar || _additionalDetailScreenData.contains(screenId))
        showScreen(screenId);
    else if (!_tabbar->setSelectedScreenID(screenId))
        _header->setDetailScreenMode(false, false);
}

void BaseScreenHolder::onTabChange(BaseSnapElement& element) {
    const auto& tab = static_cast<TabBarElement&>(element);
    _pageIndicator->set_selectedIndex(tab.pageIndex);
    showScreen(tab.tab.targetId);
}

// Notes the way back at the beginning, as the player may go back before the slide has ended.
void BaseScreenHolder::showScreen(const std::string& screenId) {
    const auto detail = _additionalDetailScreenData.find(screenId);
    const bool isDetail = detail != _additionalDetailScreenData.end();
    _header->setDetailScreenMode(isDetail, isDetail && detail->second.useBackButton);
    if (!isDetail) {
        _navVO->pushScreenIdToViewStack(screenId);
        _header->set_holderHandlesBackButton(_navVO->get_canHandleBackbutton());
    }
    // A copy, since `get_activeScreenID` returns a reference and the id is about to change.
    const std::string left = get_activeScreenID();
    const bool wasDetail = _additionalDetailScreenData.contains(left);
    // Noted only on the step from a list to a detail. On the way from list A to detail B, to
    // detail C and back to A, the place noted at the first step survives and is restored at the
    // last.
    if (isDetail && !wasDetail && !left.empty()) _listPlace = {left, *_navigator->get_activeScreen()};
    DisplayObject* const shown = _navigator->showScreen(screenId);
    if (wasDetail && !isDetail && shown) std::exchange(_listPlace, {}).restore(screenId, *shown);
}

BaseScreenHolder::Place BaseScreenHolder::get_place() const {
    const std::string& id = get_activeScreenID();
    DisplayObject* const screen = _navigator->get_activeScreen();
    if (!screen) return {};
    Place place{{id, *screen}, _listPlace};
    // Only a detail marked `isReopened` leaves its id and data. For other screens `reopenedId`
    // stays empty, and `returnTo` just restores the scrolling.
    if (auto* const detail = dynamic_cast<BaseDetailScreen*>(screen); detail && detail->isReopened)
        place.reopenedId = id, place.reopenedData = detail->get_data();
    return place;
}

void BaseScreenHolder::returnTo(const Place& place) {
    if (!place.reopenedId.empty()) {
        // Has to be set before `onChangeScreen`, which starts the transition that is to be
        // skipped.
        _transitionManager.skipNextTransition = true;
        onChangeScreen(place.reopenedId, {{"data", place.reopenedData}});
    }
    DisplayObject* const screen = _navigator->get_activeScreen();
    if (!screen) return;
    for (const ScrollPlace& scrolled : {place.screen, place.listBehind})
        scrolled.restore(get_activeScreenID(), *screen);
    // Opening the detail has made `showScreen` note the place of the newly made list. The
    // remembered one replaces it, so that closing the detail leads back to where the player was.
    if (get_openDetail()) _listPlace = place.listBehind;
}

void BaseScreenHolder::onScreenNavigatorChangeHandler() {
    if (_viewStateChangedSignal) _viewStateChangedSignal->dispatch(VIEW_AFFILIATION_SCREEN);
    if (_hasFailed) offerRetry(true);
    onScreenNavigatorChanged();
}

// The open detail screen. Null if the holder has opened on that screen: then "back" leads out of the holder.
const BaseScreenHolder::Detail* BaseScreenHolder::get_openDetail() const {
    const auto detail = _additionalDetailScreenData.find(get_activeScreenID());
    // `showScreen` never pushes a detail, so a detail on top of the stack was put there by the
    // navigation that opened the holder.
    const bool isOpen =
        detail != _additionalDetailScreenData.end() && detail->first != _navVO->get_topmostViewstackItem();
    return isOpen ? &detail->second : nullptr;
}

bool BaseScreenHolder::stepBack() {
    // The screen itself goes first, so that what is open inside it closes before the detail does.
    if (auto* const inner = dynamic_cast<IBackStepper*>(get_activeScreen()); inner && inner->stepBack()) return true;
    const Detail* const detail = get_openDetail();
    // False tells the caller that nothing was closed here.
    if (!detail || !detail->useBackButton) return false;
    onChangeScreen(detail->closeTargetScreenID);
    return true;
}

void BaseScreenHolder::onHandleBackbutton() {
    // The open detail is checked first because it is not on the stack: popping would skip the
    // screen behind it. Unlike `stepBack`, this closes a detail whatever its `useBackButton` says.
    // With no detail open and nothing left on the stack to return to, the header's signal passes
    // the request on.
    if (const Detail* const detail = get_openDetail())
        onChangeScreen(detail->closeTargetScreenID);
    else if (_navVO->get_canHandleBackbutton())
        onChangeScreen(_navVO->popViewStackItem());
    else
        _header->onViewstatemanagerBack.dispatch();
}

}  // namespace korvadia
