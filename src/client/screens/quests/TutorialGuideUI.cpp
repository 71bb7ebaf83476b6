/*
 * Points the player at one spot: a shade with a hole, an arrow that bounces beside it, a hint that
 * fades in, and a button that slides in on a tap. `update` and `onLockScreen` hand their
 * properties to `show`, which stores them and asks for a redraw. `draw` then sets the shade first,
 * as the hole decides where the button and the hint may stand, and the arrow before the hint,
 * which keeps clear of `_arrowPlace`. All motion runs as tweens on the stage's clock, so old
 * tweens of arrow and hint are removed before others are added.
 */
#include "screens/quests/TutorialGuideUI.h"

#include <numbers>

#include "screens/quests/GuidanceShadingUi.h"
#include "screens/quests/TutorialHintUi.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "stage/Tween.h"
#include "ui/Kit.h"
#include "ui/guidance/TutorialGuidanceEventMap.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

// Counted from the tap, so the slide is part of it. It must exceed the time of the slide, as the
// timer calls `slideSkipButton` without the check in `toggleSkipButton`.
static constexpr double SKIP_BUTTON_STAYS_MS = 5000;

TutorialGuideUI::TutorialGuideUI()
    : _shading(add<GuidanceShadingUi>()),
      _hint(add<TutorialHintUi>()),
      _arrow(add<AssetLoadedImage>("tutorial_arrow")) {
    set_visible(false);
    // At 0 the first `refreshHint` goes straight to `showHint`, without a fade-out.
    _hint->set_alpha(0);
    // With the pivot in the middle, turning or mirroring leaves the arrow's centre where `place`
    // puts it; `showArrow` counts on that.
    const Point middle = _arrow->localBounds().center();
    _arrow->set_pivot(middle.x, middle.y);
    _arrow->set_touchable(false);

    _skipButton = add<ButtonWithLabelCropper>(_gettext("Skip tutorial"), "hide_guides_button");
    _skipButton->set_maxWidth(std::trunc(0.8 * Stage::current().get_stageWidth()));
    _skipButton->set_visible(false);
    _skipButton->on(TRIGGERED, this, [this] { raise(TutorialGuidanceEventMap::HIDE_GUIDES); });
    on(TOUCH, this, [this](const Touches& touches) {
        if (_tap.follow(touches)) toggleSkipButton();
    });
    // A locked screen has the whole window as its target, so its properties must be built anew for
    // the new size.
    Stage::current().resized.add(this, [this] { _isLocked ? onLockScreen() : invalidate(); });
}

void TutorialGuideUI::update(const GuideProperties& properties) {
    // While the screen is locked, this compares with the properties from `onLockScreen`; different
    // ones end the lock, as `show` gets false.
    if (!_properties.hasEqualProperties(properties)) show(properties, false);
}

void TutorialGuideUI::onLockScreen() {
    GuideProperties all;
    all.target = Stage::current().get_windowArea();
    all.arrowDir = GuideProperties::HIDDEN;
    show(std::move(all), true);
    set_visible(true);
}

void TutorialGuideUI::show(GuideProperties properties, bool isLocked) {
    _properties = std::move(properties);
    _isLocked = isLocked;
    _shading->set_isAppInteractionEnabled(!isLocked);
    invalidate(DATA);
}

void TutorialGuideUI::onUnlockScreen() {
    // If `update` has ended the lock already, the guide it shows must stay visible.
    if (!std::exchange(_isLocked, false)) return;
    _shading->set_isAppInteractionEnabled(true);
    set_visible(false);
}

void TutorialGuideUI::draw() {
    // The width is needed to centre the button, so it is validated first.
    _skipButton->validate();
    _skipButton->set_x(std::trunc((Stage::current().get_stageWidth() - _skipButton->get_width()) / 2));
    // `showArrow` dereferences the target, so nothing below may run without one.
    if (!isInvalid(DATA) || !_properties.target) return;
    _shading->updateShading(_properties);
    // During a slide the tween owns the button's y, and its end places the button again.
    if (_isSkipShown && !_isSkipSliding) _skipButton->set_y(findRoomForSkipButton());
    showArrow();
    refreshHint();
}

// The arrow

void TutorialGuideUI::showArrow() {
    // The scale is negative after an arrow was mirrored, hence `abs`.
    const double halfLength = std::abs(_arrow->get_scaleY()) * _arrow->localBounds().height / 2;
    // Vertical arrows start off the target and bounce to its edge; sideways ones start at the edge
    // and bounce away. If `scaled(20)` is 20, a target 40 high centred at y 200 and a half length
    // of 30 put a BOTTOM arrow at 200 + 20 + 50 = 270, its tip 20 below the edge at 220.
    const struct {
        std::string_view direction;
        double turn;         // in quarters of a circle
        Point side, bounce;  // the side of the target where the arrow stands, and the direction in which it bounces
        double distance;     // from the target's edge
    } looks[]{
        {GuideProperties::BOTTOM, 0, {0, 1}, {0, -1}, halfLength + scaled(20)},
        {GuideProperties::TOP, 0, {0, -1}, {0, 1}, halfLength + scaled(20)},
        {GuideProperties::RIGHT, -1, {1, 0}, {1, 0}, halfLength},
        {GuideProperties::LEFT, 1, {-1, 0}, {-1, 0}, halfLength},
    };
    auto& clock = Stage::current().clock();
    clock.removeAll(_arrow);
    const auto look = std::ranges::find(looks, _properties.arrowDir, [](auto& look) { return look.direction; });
    _arrow->set_visible(look != std::end(looks));
    // Emptied so that the hint does not avoid a place the arrow has left.
    if (!_arrow->get_visible()) return void(_arrowPlace = {});

    const Rect& target = *_properties.target;
    const Point start = target.center() + Point{look->side.x * (target.width / 2 + look->distance),
                                                look->side.y * (target.height / 2 + look->distance)};
    _arrow->place(std::trunc(start.x), std::trunc(start.y));
    const double height = std::abs(_arrow->get_scaleY());
    // mirrored, as turning the picture would be slow without a GPU
    _arrow->set_scaleY(look->side.y < 0 ? -height : height);
    _arrow->set_rotation(look->turn * std::numbers::pi / 2);
    _arrowPlace = _arrow->boundsIn(this);

    const auto bounce = make<Tween>(_arrow, 1.2, ease::quadraticIn);
    bounce->move(_arrow->get_x() + look->bounce.x * scaled(20), _arrow->get_y() + look->bounce.y * scaled(20));
    bounce->repeatCount = 0;
    bounce->reverse = true;
    bounce->onUpdate = {_arrow,
                        [arrow = _arrow] { arrow->place(std::trunc(arrow->get_x()), std::trunc(arrow->get_y())); }};
    _arrow->set_alpha(_properties.hintLabel ? 0 : 1);
    // The arrow fades in from 0.2 to 0.7, and the bounce starts just as the fade ends.
    if (_properties.hintLabel) {
        const auto fade = make<Tween>(_arrow, 0.5, ease::quadraticIn);
        fade->fade(1)->delay = 0.2;
        bounce->delay = 0.7;
        clock.add(fade);
    }
    clock.add(bounce);
}

// The hint

void TutorialGuideUI::refreshHint() {
    // This also drops a fade-out still under way, whose `onComplete` would call `showHint` a
    // second time.
    Stage::current().clock().removeAll(_hint);
    _hint->set_touchable(false);
    if (_hint->get_alpha() == 0) return showHint();
    const auto fade = make<Tween>(_hint, 0.3, ease::quadraticInOut);
    fade->fade(0)->onComplete = {this, &TutorialGuideUI::showHint};
    Stage::current().clock().add(fade);
}

void TutorialGuideUI::showHint() {
    _hint->set_visible(_properties.hintLabel.has_value());
    if (!_hint->get_visible()) return;
    _hint->set_properties(_properties);
    // `findRoomForHint` needs the hint's final size and its x, so both are settled before y.
    _hint->validate();
    _hint->set_x(std::trunc((Stage::current().get_stageWidth() - _hint->get_width()) / 2));
    _hint->set_y(std::trunc(findRoomForHint()));
    // If the hint had to cover the hole, taps must go through it to the target.
    _hint->set_touchable(_hint->boundsIn(this).intersected(_shading->get_hole()).isEmpty());
    const auto fade = make<Tween>(_hint, 0.5, ease::quadraticInOut);
    fade->fade(1);
    Stage::current().clock().add(fade);
}

// The hint stands beside the arrow, unless it would leave the stage there, or cover what the player has to tap or see.
double TutorialGuideUI::findRoomForHint() const {
    const double height = _hint->get_height(), lowest = Stage::current().get_stageHeight() - height;
    const Rect& hole = _shading->get_hole();
    const double beside = _properties.arrowDir == GuideProperties::TOP      ? _arrowPlace.y - height
                          : _properties.arrowDir == GuideProperties::BOTTOM ? _arrowPlace.bottom()
                                                                            : hole.bottom();
    // A `hintY` of 0 counts as not given.
    const double wanted = _properties.hintY ? _properties.hintY : beside;
    const Rect inTheWay[]{hole, _properties.subject, _arrowPlace};  // the most important first
    // Tries each place while sparing all three, then gives up the arrow, then the subject. On a
    // stage 800 high, with a hint of 100, a hole at 50 to 150, a BOTTOM arrow at 150 to 250 and a
    // subject at 250 to 400, all in one column, 250, -50, 150 and 0 fail and 700 is taken.
    for (std::size_t spared = std::size(inTheWay); spared > 0; --spared)
        for (const double y : {wanted, hole.y - height, hole.bottom(), 0.0, lowest}) {
            const Rect place{_hint->get_x(), y, _hint->get_width(), height};
            const auto isFree = [&](const Rect& other) { return place.intersected(other).isEmpty(); };
            if (y >= 0 && y <= lowest && std::all_of(inTheWay, inTheWay + spared, isFree)) return y;
        }
    // `lowest` is negative if the hint is higher than the stage; the inner `max` keeps the bounds
    // in order and yields 0.
    return std::clamp(wanted, 0.0, std::max(0.0, lowest));
}

// The button that ends the guides

void TutorialGuideUI::toggleSkipButton() {
    if (_isSkipSliding) return;
    // A tap on a shown button hides it at once, so the timer must stop, or it would slide the
    // button in again.
    _isSkipShown ? _skipTimer.stop() : _skipTimer.start(SKIP_BUTTON_STAYS_MS);
    slideSkipButton();
}

// The button stands at the top, or below the hole if that is at the top.
double TutorialGuideUI::findRoomForSkipButton() const {
    const double top = scaled(OverlayFrameOffsets::getAdjustedTopOffset(0));
    const Rect place{_skipButton->get_x(), top, _skipButton->get_width(), _skipButton->get_height()};
    const Rect& hole = _shading->get_hole();
    // When locked, the hole is the whole window, and below it the button would be off the stage.
    return _isLocked || place.intersected(hole).isEmpty() ? top : hole.bottom();
}

// Slides the button in from the top, or out again.
void TutorialGuideUI::slideSkipButton() {
    _isSkipShown = !_isSkipShown;
    _isSkipSliding = true;
    const double height = _skipButton->get_height();
    double goal = -height;
    if (_isSkipShown) {
        _skipButton->set_visible(true);
        _skipButton->set_y(-height);
        goal = findRoomForSkipButton();
    }
    const auto slide = make<Tween>(_skipButton, 0.5, ease::quadraticOut);
    slide->move(_skipButton->get_x(), goal)->onComplete = {this, [this] {
                                                               _isSkipSliding = false;
                                                               if (_isSkipShown)  // the hole may have moved
                                                                   _skipButton->set_y(findRoomForSkipButton());
                                                               _skipButton->set_visible(_isSkipShown);
                                                           }};
    Stage::current().clock().add(slide);
}

void TutorialGuideUI::stopTweens() {
    auto& clock = Stage::current().clock();
    // The button's slide is left running: without its `onComplete`, `_isSkipSliding` would stay
    // true and block later taps.
    clock.removeAll(_hint);
    clock.removeAll(_arrow);
}

void TutorialGuideUI::dispose() {
    if (!isDisposed() && Stage::latest()) {
        stopTweens();
        Stage::current().clock().removeAll(_skipButton);
    }
    Control::dispose();
}

}  // namespace korvadia
