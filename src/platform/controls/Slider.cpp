/*
 * Maps a number to a thumb's place on a track and a finger's place back to a number. Setters clamp
 * and snap what they are given and end in setValue, which raises CHANGE only when the held value
 * differs. onTouch follows one finger by its id until endTouch, and feeds its place to moveTo, the
 * inverse of get_thumbCenter. _wanted keeps the requested value, so that value, range and step may
 * be set in whatever order before the next draw.
 */
#include "controls/Slider.h"

#include <algorithm>
#include <cmath>

#include "controls/Density.h"
#include "controls/Layout.h"
#include "stage/Touch.h"

namespace korvadia {

Slider::Slider(std::string styleName, bool isVertical) : Control(std::move(styleName)), _isVertical(isVertical) {}

void Slider::initialize() { on(TOUCH, this, &Slider::onTouch); }

// Values

double Slider::limited(double value) const { return std::max(_minimum, std::min(_maximum, value)); }

// Rounds to the nearest step counted from the minimum: with range 0 to 12 and step 5, 7 becomes 5
// and 11 becomes 10. The maximum passes unchanged, so 12 can be reached although it is no step.
double Slider::stepped(double value) const {
    return _step > 0 && value != _maximum ? _minimum + std::floor((value - _minimum) / _step + 0.5) * _step : value;
}

void Slider::setValue(double value) {
    if (change(_value, value, DATA)) raise(CHANGE);
}

void Slider::set_value(double value) {
    _wanted = value;
    // The inner limit turns too large a value into the maximum itself, which stepped() keeps. The
    // outer one catches rounding past the end: with range 0 to 14 and step 5, 13 is stepped to 15
    // and comes back to 14.
    setValue(limited(stepped(limited(value))));
    if (_wanted != _value) invalidate(DATA);  // the next pass forgets a value that did not fit
}

void Slider::setExactValue(double value) {
    _wanted = value;
    setValue(limited(value));
    if (_wanted != _value) invalidate(DATA);
}

void Slider::setRange(double minimum, double maximum) {
    if (_minimum == minimum && _maximum == maximum) return;
    _minimum = minimum;
    _maximum = maximum;
    invalidate(DATA);
    // Starts from _wanted, not _value: 5 set while the range is still 0 to 0 is held as 0, and
    // becomes 5 once the range is 0 to 10.
    setValue(limited(stepped(limited(_wanted))));
}

void Slider::set_step(double step) {
    if (change(_step, step, DATA)) setValue(limited(stepped(limited(_wanted))));
}

// Looks

void Slider::setPart(Ref<DisplayObject>& part, Ref<DisplayObject> view, int index) {
    if (part == view) return;
    if (part) part->removeFromParent(true);
    part = std::move(view);
    if (part) addChildAt(part, index);
    invalidate(SKIN);
}

// The thumb stays wholly on the track, so its centre travels length minus thumb. With length 200,
// thumb 20 and a value at a quarter of the range, it is 10 + 0.25 * 180 = 55 from the start; a
// vertical slider counts from the bottom, giving y = 145.
Point Slider::get_thumbCenter() const {
    const double length = _isVertical ? get_height() : get_width();
    const double thumb = !_thumb ? 0 : _isVertical ? _thumb->get_height() : _thumb->get_width();
    const double part = _maximum > _minimum ? (_value - _minimum) / (_maximum - _minimum) : 0;
    const double at = thumb / 2 + part * (length - thumb);
    return _isVertical ? Point{get_width() / 2, length - at} : Point{at, get_height() / 2};
}

void Slider::draw() {
    // An empty range means that the real one is still to come, so the wanted value is kept for it.
    if (_minimum < _maximum) _wanted = _value;
    Point size;
    for (auto* part : {_track.get(), _thumb.get()}) {
        if (!part) continue;
        LayoutItem item(*part);
        if (part == _track) _isVertical ? item.fitHeight(std::nullopt) : item.fitWidth(std::nullopt);
        size = {std::max(size.x, item.width()), std::max(size.y, item.height())};
    }
    takeSize(size.x, size.y);
    if (_track) {
        LayoutItem track(*_track);
        _isVertical ? track.fitHeight(get_height()) : track.fitWidth(get_width());
        _track->place(std::round((get_width() - track.width()) / 2), std::round((get_height() - track.height()) / 2));
    }
    // Needs the size settled by takeSize above.
    const Point center = get_thumbCenter();
    // Without a pressed thumb the ordinary one stays visible during a touch.
    const bool isPressed = _touchId >= 0 && _pressedThumb;
    for (auto* thumb : {_thumb.get(), _pressedThumb.get()}) {
        if (!thumb) continue;
        thumb->place(std::round(center.x - thumb->get_width() / 2), std::round(center.y - thumb->get_height() / 2));
        thumb->set_visible((thumb == _pressedThumb) == isPressed);
    }
}

// Touches

bool Slider::isOnThumb(Point local) const {
    if (!_thumb) return false;
    const Point center = get_thumbCenter();
    return std::abs(local.x - center.x) <= std::max(_thumbTouch.x, _thumb->get_width()) / 2 &&
           std::abs(local.y - center.y) <= std::max(_thumbTouch.y, _thumb->get_height()) / 2;
}

// The thumb's touch area may reach beyond the slider's own bounds, so both are asked. The slider
// answers for its parts, which never become the target themselves.
DisplayObject* Slider::hitTest(Point local, bool forTouch) {
    if (forTouch && (!get_visible() || !get_touchable())) return nullptr;
    return isTouchedAt(local) || isOnThumb(local) ? this : nullptr;
}

bool Slider::isAlong(Point way) const {
    const double length = std::abs(along(way)), aside = std::abs(_isVertical ? way.x : way.y);
    return length >= 0.03 * pixelsPerInch() && length > aside;
}

// A touch may still become a scroll of the view round the slider. So nothing moves until the finger moves along the
// track, or lifts.
void Slider::onTouch(const Touches& touches) {
    if (!get_isEnabled()) return endTouch();
    if (_touchId < 0) {
        const Touch* const begun = touches.on(*this, TouchPhase::began);
        if (!begun) return;
        const Point at = begun->in(*this);
        _touchId = begun->id;
        _touchedAt = at;
        // Keeps the thumb from jumping under the finger: pressed 5 beside its centre, it stays 5
        // beside the finger while dragged.
        _grip = isOnThumb(at) ? along(at - get_thumbCenter()) : 0;
        return invalidate(STATE);
    }
    const Touch* const touch = touches.withId(_touchId);
    if (!touch) return;
    const Point at = touch->in(*this);
    if (!_isDragging && touch->phase == TouchPhase::moved && isAlong(at - _touchedAt)) {
        _isDragging = true;
        takeTouch(*touch);
        raise(BEGIN_INTERACTION);
    }
    if (_isDragging) {
        moveTo(along(at) - _grip);
    } else if (touch->phase == TouchPhase::ended && _grip == 0 && isTouchedAt(at)) {
        // Set for a tap on the track too, so that endTouch pairs this BEGIN_INTERACTION with an
        // END_INTERACTION.
        _isDragging = true;
        raise(BEGIN_INTERACTION);
        moveTo(along(at));
    }
    if (touch->isGone()) endTouch();
}

void Slider::moveTo(double at) {
    const double length = _isVertical ? get_height() : get_width();
    const double thumb = !_thumb ? 0 : _isVertical ? _thumb->get_height() : _thumb->get_width();
    const double from = _isVertical ? at + length : at;
    // A thumb that fills the track leaves no way to travel; the value is then the minimum.
    const double part = length > thumb ? (from - thumb / 2) / (length - thumb) : 0;
    set_value(_minimum + std::clamp(part, 0.0, 1.0) * (_maximum - _minimum));
}

void Slider::endTouch() {
    if (_touchId < 0) return;
    // The touch is forgotten before END_INTERACTION is raised, so a listener that leads back here
    // finds nothing to end.
    _touchId = -1;
    invalidate(STATE);
    if (std::exchange(_isDragging, false)) raise(END_INTERACTION);
}

void Slider::touchTaken(int touchId) {
    if (touchId == _touchId) endTouch();
}

void Slider::onLeaveStage() {
    endTouch();
    Control::onLeaveStage();
}

}  // namespace korvadia
