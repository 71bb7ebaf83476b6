/*
 * Shows actions as buttons on a ring around the middle of the window. New actions become small,
 * transparent buttons, `open` moves them out to the ring, and `close` brings them back. Both
 * animations replace the one in `_timeLine`, and its completion calls `onOpened` or `onClosed`.
 * `_isOpen` is set only once the opening is complete, and both the layout of the buttons and
 * closing by a touch depend on it.
 */
#include "screens/map/RingMenu.h"

#include <cmath>
#include <numbers>

#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/Kit.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

namespace {

constexpr int MAX_WIDTH_IN_PERCENT = 72;  // the ring's width, in percent of the stage's

}  // namespace

// Sets up the state from which `open` starts: hidden, transparent, and with the close button at
// size zero.
RingMenu::RingMenu() {
    set_visible(false);
    set_touchable(false);
    _background->set_alpha(0);
    _detailUi->set_alpha(0);
    _itemContainer->set_name(std::string(GuideViewNames::RING_MENU_ITEM_CONTAINER));
    _itemContainer->set_touchable(false);
    _ringMenuCenterCloseButton->set_scale(0);
    on(TOUCH, this, &RingMenu::onTouch);
}

// The stage is needed for this subscription, so it is made here and not in the constructor.
void RingMenu::initialize() {
    get_stage()->resized.add(this, [this] { invalidate(LAYOUT); });
    registerForGuidance(*this, GuideViewNames::RINGMENU);
}

void RingMenu::dispose() {
    // Stops the animation first, so it does not go on moving views that are being disposed of.
    if (_timeLine) _timeLine->stop();
    Control::dispose();
}

void RingMenu::set_detailUiElementData(const Ref<MapElementDetailDataVo>& details) {
    _detailUi->set_mapElementDetailData(details);
    invalidate(LAYOUT);
}

void RingMenu::set_ringMenuButtonVoList(std::vector<RingMenuButtonVo> actions) {
    // A list without changes ends here and keeps the present buttons along with their places.
    if (!change(_ringMenuButtonVoList, std::move(actions), LAYOUT)) return;
    _itemContainer->removeChildren(true);
    registerForGuidance(*_ringMenuCenterCloseButton, GuideViewNames::RING_MENU_CLOSE_BUTTON);

    for (const RingMenuButtonVo& action : _ringMenuButtonVoList) {
        auto* const button = _itemContainer->add<RingMenuButton>(action);
        button->place(_centre.x, _centre.y);
        button->set_scale(0.5);
        button->set_alpha(0);
        // The handler holds its own copy of the action, so it does not depend on the list, which
        // may be replaced.
        button->on(TRIGGERED, this, [this, action] { bubble(ACTION_TRIGGERED, action); });
        if (action.deeplinkScreenId == "conquer_attack")
            registerForGuidance(*button, GuideViewNames::RING_MENU_BUTTON_CONQUER_FARMTOWN);
        if (action.deeplinkScreenId == "demandResources")
            registerForGuidance(*button, GuideViewNames::RING_MENU_BUTTON_DEMAND);
    }
}

void RingMenu::draw() {
    if (!isInvalid(LAYOUT)) return;
    const Stage& stage = Stage::current();
    const Rect area = stage.get_windowArea();
    takeSize(stage.get_stageWidth(), stage.get_stageHeight());
    _centre = {std::trunc(area.center().x), std::trunc(area.center().y)};
    // Counts in whole numbers: a width of 1001 gives 72072 / 100 = 720, and half of it is a radius
    // of 360.
    _radius = static_cast<int>(get_width()) * MAX_WIDTH_IN_PERCENT / 100 / 2;

    _background->updateSegments(_centre, _itemContainer->numChildren(), _radius);
    _ringMenuCenterCloseButton->place(_centre.x, _centre.y);
    // The buttons are only placed while the menu rests open. During an animation their tweens move
    // them, and setting a position here would make them jump.
    for (int i = 0; _isOpen && i < _itemContainer->numChildren(); ++i)
        _itemContainer->childAt(i)->place(placeOfButton(i).x, placeOfButton(i).y);

    _detailUi->set_width(std::min<double>(get_width() - scaled(40), scaled(520)));
    // The new width can change the height, which the next line needs to put the details at the
    // lower edge of the window.
    _detailUi->validate();
    _detailUi->place(std::trunc(_centre.x - _detailUi->get_width() / 2), area.bottom() - _detailUi->get_height());
}

// Index 0 is at the top, and the others follow clockwise. With four buttons, a centre of (400,
// 300) and a way of 200, index 1 has a quarter turn and lands at (600, 300).
Point RingMenu::placeOfButton(int index) const {
    const double angle = 2 * std::numbers::pi * index / _itemContainer->numChildren(), way = _radius - scaled(60);
    return {std::round(_centre.x + way * std::sin(angle)), std::round(_centre.y - way * std::cos(angle))};
}

// Opening and closing

void RingMenu::open() {
    // Brings `_centre` and `_radius` up to date, as the goals of the buttons are computed from
    // them below.
    validate();
    set_visible(true);
    set_touchable(true);  // from now on the menu takes all taps, and the map none
    beginAnimation(&RingMenu::onOpened);
    animate(_background, 0, 0.4)->fade(0.8);
    animate(_detailUi, 0, 0.4)->fade(1);
    animate(_ringMenuCenterCloseButton, 0, 0.4)->scale(1);
    for (int i = 0; i < _itemContainer->numChildren(); ++i) {
        const Point goal = placeOfButton(i);
        // The buttons start after 0.25 seconds and arrive at 0.65, later than the other parts, so
        // they decide when `onOpened` is called.
        animate(_itemContainer->childAt(i), 0.25, 0.4, ease::exponentialOut)->move(goal.x, goal.y)->scale(1)->fade(1);
    }
}

void RingMenu::onOpened() {
    _isOpen = true;
    set_touchable(true);
    _itemContainer->set_touchable(true);
    invalidate(LAYOUT);  // the window may have been resized meanwhile
    bubble(RINGMENU_ANIMATION_STATUS_CHANGE, false);
}

void RingMenu::close() {
    // Without a time line the menu has not been opened yet, so there is nothing to close.
    if (!_timeLine) return;
    beginAnimation(&RingMenu::onClosed);
    animate(_background, 0, 0.4)->fade(0);
    animate(_detailUi, 0, 0.4)->fade(0);
    // Ends at 0.3 + 0.4 = 0.7 seconds, together with the buttons.
    animate(_ringMenuCenterCloseButton, 0.3, 0.4)->scale(0);
    for (int i = 0; i < _itemContainer->numChildren(); ++i)
        animate(_itemContainer->childAt(i), 0, 0.7)->move(_centre.x, _centre.y)->scale(0.5)->fade(0);
}

void RingMenu::onClosed() {
    set_visible(false);
    set_touchable(false);
    bubble(RINGMENU_ANIMATION_STATUS_CHANGE, false);
}

// Has to come before the calls of `animate`, which insert into the new time line. The old one is
// taken off the clock, so two animations do not pull at the same views and the old completion is
// not called. The event carries true while an animation runs and false once it has ended.
void RingMenu::beginAnimation(void (RingMenu::*completion)()) {
    _isOpen = false;
    _itemContainer->set_touchable(false);
    AnimationClock& clock = Stage::current().clock();
    if (_timeLine) clock.remove(_timeLine.get());
    _timeLine = make<Timeline>();
    _timeLine->onComplete = {this, completion};
    clock.add(_timeLine);
    bubble(RINGMENU_ANIMATION_STATUS_CHANGE, true);
}

Tween* RingMenu::animate(DisplayObject* view, double at, double seconds, Ease ease) {
    const auto tween = make<Tween>(view, seconds, ease);
    _timeLine->insert(at, tween);
    // The plain pointer is meant for chaining calls. The time line keeps the tween alive after
    // this method has returned.
    return tween.get();
}

// Stops the menu from taking touches, but neither hides it nor starts an animation.
void RingMenu::setClosedAfterBackNavigation() {
    _isOpen = false;
    set_touchable(false);
    _itemContainer->set_touchable(false);
}

void RingMenu::onSwitchViewState(const NavigationChain& currentView) {
    // Leaving the map hides the menu at once, without the closing animation.
    if (!currentView.leadsTo(ViewStates::MAP)) set_visible(false);
}

void RingMenu::onTouch(const Touches& touches) {
    // Only a touch that begins beside the buttons closes the menu. During an animation `_isOpen`
    // is false, so a second touch does not start the closing again.
    if (_isOpen && touches.on(*this, TouchPhase::began) && !touches.on(*_itemContainer)) close();
}

}  // namespace korvadia
