/*
 * Turns pointer events into touches and sends them up from the views they began on. onPointer()
 * gathers the fingers' changes in _waiting; a timer or a change that can't be merged calls send(),
 * which hands them to touch(). There note() brings the lasting list _touches up to date, and
 * tell() passes a copy of it to the views. Turning the wheel skips all this and is told at once.
 */
#include "stage/TouchInput.h"

#include <algorithm>
#include <utility>

#include "core/Loop.h"
#include "device/DeviceProfile.h"

namespace korvadia {

namespace {

constexpr double nextTapTime = 300;  // ms
constexpr double nextTapDistance = 25;
constexpr int secondFinger = -1;
constexpr double settlingTime = 500;    // ms
constexpr double fingersBreadth = 0.2;  // inches

TouchPhase phaseOf(const PointerEvent& event) {
    if (event.phase == PointerEvent::Began) return TouchPhase::began;
    if (event.phase == PointerEvent::Cancelled) return TouchPhase::cancelled;
    // What is left counts as ended, so onPointer() has to sort out hovering before.
    return event.phase == PointerEvent::Moved ? TouchPhase::moved : TouchPhase::ended;
}

}  // namespace

TouchInput::TouchInput(Stage& stage, Window& window) : _stage(stage), _refreshTime(1000 / window.refreshRate()) {
    _isMouseInUse = false;
    window.pointer.add(this, &TouchInput::onPointer);
    window.wheel.add(this, &TouchInput::onWheel);
}

void TouchInput::onPointer(const PointerEvent& event) {
    if (event.phase == PointerEvent::Hovered) return;
    const TouchPhase phase = phaseOf(event);
    const Point at = _stage.fromWindow({event.x, event.y});
    _modifiers = event.modifiers;
    gather({event.id, phase, at});

    // With the control key, the mouse moves a second finger on the other side of the middle.
    if (event.id != 0) return;
    // Decided when the button goes down and kept until the next time. If the control key is let go
    // during a drag, the second finger still gets its end.
    if (phase == TouchPhase::began) _hasSecondFinger = event.modifiers.control;
    // On a stage of 800 x 600, the mouse at (100, 200) puts the second finger at (700, 400).
    const Point opposite{_stage.get_stageWidth() - at.x, _stage.get_stageHeight() - at.y};
    if (_hasSecondFinger) gather({secondFinger, phase, opposite});
}

void TouchInput::onWheel(const WheelEvent& event) {
    const Point at = _stage.fromWindow({event.x, event.y});
    const Ref<DisplayObject> target = _stage.hitTest(at);
    // The window counts upward and Wheel downward, hence the minus.
    if (target) target->bubble(DisplayObject::WHEEL, Wheel{at, event.deltaX, -event.deltaY});
}

// Collects the movements of all fingers, so that views are told once for each frame of the display.
void TouchInput::gather(const Finger& finger) {
    const bool isMove = finger.phase == TouchPhase::moved;
    // The list holds no more than one entry for each finger. A move replaces a waiting move; any
    // other pair, such as a move after a beginning, first sends what waits, so that no phase is
    // lost.
    const auto waiting = std::ranges::find(_waiting, finger.id, &Finger::id);
    if (waiting != _waiting.end()) {
        if (isMove && waiting->phase == TouchPhase::moved) {
            waiting->position = finger.position;
            return;
        }
        send();
    }
    _waiting.push_back(finger);
    // A move waits for the rest of the frame: at 16.7 ms a frame, sent last at 100 and now at 105,
    // it waits 11.7 ms. Beginnings and ends don't wait, and they shorten a wait that is already
    // running.
    const double wait = isMove ? _lastSent + _refreshTime - Loop::current().processTime() : 0;
    if (!_timer.isRunning() || wait <= 0) _timer.start(std::max(0.0, wait));
}

void TouchInput::send() {
    _timer.stop();
    _lastSent = Loop::current().processTime();
    // Empties the list before the views are told, so that whatever is gathered meanwhile starts a
    // new one.
    const auto fingers = std::exchange(_waiting, {});
    if (!fingers.empty()) touch(fingers, _lastSent, _modifiers.shift, _modifiers.control);
}

void TouchInput::touch(std::span<const Finger> fingers, double time, bool shift, bool control) {
    // Fingers without news in this round are reported as resting.
    for (auto& touch : _touches) touch.phase = TouchPhase::resting;
    for (auto& finger : fingers) note(finger, time);
    // The event only points to its touches, so they need a copy that stays unchanged while views
    // respond. It is made before the ended touches are struck off, so views see each end once.
    const auto all = _touches;
    std::erase_if(_touches, [](auto& touch) { return touch.isGone(); });
    tell(all, Touches(all, time, shift, control));
}

void TouchInput::note(const Finger& finger, double time) {
    auto touch = std::ranges::find(_touches, finger.id, &Touch::id);
    if (finger.phase == TouchPhase::began) {
        // A finger that begins again without having ended takes over its old entry, so an id is
        // never in the list twice.
        if (touch == _touches.end()) touch = _touches.insert(touch, Touch{});
        *touch = {finger.id, finger.phase, time, finger.position, _stage.hitTest(finger.position)};
        touch->taps = countTap(finger, time);
        _isMouseInUse = finger.id == 0;
    }
    // Moves and ends of a finger whose beginning was not noted are ignored.
    if (touch == _touches.end()) return;
    touch->phase = finger.phase;
    touch->position = finger.position;
    touch->time = time;
}

// Compares with the tap just before, not with the first of the row: taps at 0, 250 and 500 ms
// count 1, 2, 3, while a gap of 350 ms starts again at 1. The start value of -1e9 keeps the very
// first tap from counting as a second.
int TouchInput::countTap(const Finger& finger, double time) {
    const bool isNext = finger.id == _lastTap.id && time - _lastTap.time <= nextTapTime &&
                        (finger.position - _lastTap.position).length() <= nextTapDistance;
    _lastTap = {finger.id, time, finger.position, isNext ? _lastTap.taps + 1 : 1};
    return _lastTap.taps;
}

void TouchInput::pageTurned() {
    _turnedAt = Loop::current().processTime();
    _turnedUnder = _lastTap.position;
}

// True shortly after a page was turned, near the touch that had begun last. At 160 dpi the reach
// is 0.2 * 160 = 32; at 96 dpi that would be 19.2, so 25 holds.
bool TouchInput::isStillMeantForLastPage(Point at) const {
    const double reach = std::max(nextTapDistance, fingersBreadth * DeviceProfile::current().dpi);
    return Loop::current().processTime() - _turnedAt < settlingTime && (at - _turnedUnder).length() < reach;
}

// Once for each touched view.
void TouchInput::tell(const std::vector<Touch>& all, const Touches& event) {
    for (auto touch = all.begin(); touch != all.end(); ++touch) {
        const auto& target = touch->target;
        const bool isTold = std::any_of(all.begin(), touch, [&](auto& other) { return other.target == target; });
        // The stage is asked for here because a view told earlier in the loop may have removed
        // this one. Two fingers on one view make one event that holds both.
        if (target && target->get_stage() && !isTold) target->bubble(DisplayObject::TOUCH, event);
    }
}

void TouchInput::forgetThoseThatLeft() {
    // The touch itself stays in the list until its finger is lifted, so other views still see it
    // in their events.
    for (auto& touch : _touches)
        if (touch.target && !touch.target->get_stage()) touch.target = nullptr;
}

}  // namespace korvadia
