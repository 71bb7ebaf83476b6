/*
 * Moves values over time. A clock advances a motion, and seek() turns the time into a run and a
 * moment within it, calls begin() once when the delay has passed, and then show(). A tween's
 * show() writes the eased values into its target; a timeline's show() seeks its parts, which may
 * be timelines themselves. A target can end at any time, so isIdle() is asked before it is
 * touched.
 */
#include "stage/Tween.h"

#include <algorithm>
#include <cmath>

#include "stage/DisplayObject.h"

namespace korvadia {

namespace ease {
double linear(double t) { return t; }
double quadraticIn(double t) { return t * t; }
double quadraticOut(double t) { return t * (2 - t); }
double quadraticInOut(double t) { return t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }
double cubicOut(double t) { return 1 - (1 - t) * (1 - t) * (1 - t); }
// The curve itself gets only to about 0.999 at the end, so 1 is given outright.
double exponentialOut(double t) { return t >= 1 ? 1 : 1 - std::exp2(-10 * t); }
double exponentialInOut(double t) {
    if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
    return t < 0.5 ? std::exp2(20 * t - 10) / 2 : 1 - std::exp2(10 - 20 * t) / 2;
}
double bounceOut(double t) {
    // Four parabolas: each hop is half as long and a quarter as high as the one before.
    const double strength = 7.5625, width = 2.75;
    const double hops[][2] = {{0, 0}, {1.5, 0.75}, {2.25, 0.9375}, {2.625, 0.984375}};
    // For t = 0.5 this is hop 1, whose lowest point lies at 1.5 / 2.75 = 0.545 with height 0.75:
    // 7.5625 * 0.0455² + 0.75 = 0.766.
    const int hop = t < 1 / width ? 0 : t < 2 / width ? 1 : t < 2.5 / width ? 2 : 3;
    const double along = t - hops[hop][0] / width;
    return strength * along * along + hops[hop][1];
}
// Runs past the goal and comes back: halfway through the time it is already at about 1.088.
// Setters must therefore bear values beyond the goal.
double backOut(double t) {
    const double beyond = 1.70158, left = t - 1;
    return 1 + left * left * ((beyond + 1) * left + beyond);
}
}  // namespace ease

void Motion::play() {
    // _begun is left as it is: a motion that has begun before neither calls onStart again nor
    // takes new start values.
    if (_stopped || isFinished()) {
        _time = 0;
        _run = 0;
        _stopped = false;
    }
    set_paused(false);
}

void Motion::stop() {
    _stopped = true;
    pause();
}

// A delay of 0.5, three runs of 1 and two pauses of 0.2 make 3.9. For an endless motion this is
// just the delay, so isFinished() doesn't use it there.
double Motion::get_totalSeconds() const {
    return delay + repeatCount * get_seconds() + std::max(0, repeatCount - 1) * repeatDelay;
}

bool Motion::isFinished() const {
    return repeatCount == 0 ? isIdle() : _time > get_totalSeconds() - AnimationClock::rounding;
}

void Motion::seek(double seconds) {
    const double before = _time - delay, now = seconds - delay;
    _time = seconds;
    // During the delay only the time is noted. A motion without any length is finished at once and
    // goes on, so that its goal is still shown.
    if (!_begun && now <= AnimationClock::rounding && !isFinished()) return;
    // A jump back into the delay shows the start, once.
    if (_begun && now < 0) {
        if (before > 0) show(0);
        return;
    }
    if (!_begun) {
        _begun = true;
        const auto* clock = get_clock();
        onStart();
        // onStart may have taken the motion off its clock or moved it to another; then nothing is
        // shown here.
        if (get_clock() != clock) return;
        begin();
    }

    const double length = get_seconds(), cycle = length + repeatDelay;
    const double passed = std::max(0.0, now + AnimationClock::rounding);
    // With runs of 1 and pauses of 0.5, the moment 1.7 lies 0.2 into run 1. At 1.2 it is still run
    // 0, held at its end by the clamp. A cycle of 0 must not be divided by.
    int run = cycle > 0 ? static_cast<int>(passed / cycle) : 0;
    double at = std::clamp(now - run * cycle, 0.0, length);
    if (repeatCount && (run >= repeatCount || isFinished())) {
        // Stays at the end of the last run. With `reverse` and two runs, that is the start value.
        run = repeatCount - 1;
        at = length;
    }
    const int runBefore = std::exchange(_run, run);
    show(reverse && run % 2 ? length - at : at);
    // Called once even if a long step skips several runs, and not at all on a jump back.
    if (run > runBefore) onRepeat();
    onUpdate();
}

Tween::Tween(Listener* target, const void* identity, double seconds, Ease ease)
    : _target(target), _identity(identity), _seconds(std::max(0.0, seconds)), _ease(ease) {
    _life.add(target, &Listener::stopListening);
}

Tween* Tween::to(std::unique_ptr<Property> property, double goal) {
    property->goal = goal;
    _properties.push_back(std::move(property));
    return this;
}

// The cast is unchecked, so along() needs a target that is a display object.
DisplayObject* Tween::view() const { return static_cast<DisplayObject*>(static_cast<EventSource*>(_target)); }

Tween* Tween::move(double x, double y) {
    to(&DisplayObject::get_x, &DisplayObject::set_x, x);
    return to(&DisplayObject::get_y, &DisplayObject::set_y, y);
}

Tween* Tween::scale(double goal) {
    to(&DisplayObject::get_scaleX, &DisplayObject::set_scaleX, goal);
    return to(&DisplayObject::get_scaleY, &DisplayObject::set_scaleY, goal);
}

Tween* Tween::fade(double alpha) { return to(&DisplayObject::get_alpha, &DisplayObject::set_alpha, alpha); }

Tween* Tween::along(std::vector<Point> points) {
    _path = std::move(points);
    // Keeps the first entry free for the target's own place, which begin() fills in after the
    // delay.
    _path.insert(_path.begin(), Point());
    return this;
}

void Tween::begin() {
    if (isIdle()) return;
    for (auto& property : _properties) property->start = property->read();
    if (!_path.empty()) _path[0] = {view()->get_x(), view()->get_y()};
}

void Tween::show(double seconds) {
    if (isIdle()) return;
    // Also keeps a tween of length 0 from dividing by zero.
    const double part = seconds >= _seconds ? 1 : _ease(seconds / _seconds);
    for (auto& property : _properties) {
        // At the end the goal is written as it is, free of rounding errors.
        property->write(part == 1 ? property->goal : property->start + (property->goal - property->start) * part);
        // A setter may end the target, and the next write would then go to a dead object.
        if (isIdle()) return;
    }
    if (_path.size() > 1) {
        const Point at = pathAt(part);
        view()->place(at.x, at.y);
    }
}

// A cubic curve through the points. Each is reached at its share of the way, so that the speed stays even.
Point Tween::pathAt(double part) const {
    const int last = static_cast<int>(_path.size()) - 1;
    std::vector<double> way(_path.size());
    // Distances are summed up from the first point. The tiny minimum keeps points that coincide
    // from causing a division by zero.
    for (int i = 1; i <= last; ++i) way[i] = way[i - 1] + std::max(1e-9, (_path[i] - _path[i - 1]).length());
    const auto slope = [&](int i) {
        const int from = std::max(0, i - 1), to = std::min(last, i + 1);
        return (_path[to] - _path[from]) * (1 / (way[to] - way[from]));
    };
    // With points at 0, 30 and 100 of the way, half is 50: the piece from 30 to 100, with t = 20 /
    // 70. An ease beyond 1 stays on the last piece and runs past its end.
    const double at = part * way[last];
    int i = 0;
    while (i < last - 1 && at > way[i + 1]) ++i;
    const double length = way[i + 1] - way[i], t = (at - way[i]) / length, u = 1 - t;
    return _path[i] * (u * u * (1 + 2 * t)) + slope(i) * (length * t * u * u) + _path[i + 1] * (t * t * (3 - 2 * t)) -
           slope(i + 1) * (length * t * t * u);
}

void Timeline::insert(double at, Ref<Motion> motion) {
    // Parts with the same moment stay in the order in which they were inserted.
    const auto after = std::find_if(_parts.begin(), _parts.end(), [&](auto& part) { return part.at > at; });
    _parts.insert(after, {at, std::move(motion)});
}

double Timeline::get_seconds() const {
    double end = 0;
    for (auto& [at, motion] : _parts) end = std::max(end, at + motion->get_totalSeconds());
    return end;
}

bool Timeline::isIdle() const {
    // A timeline without parts counts as idle too.
    return std::all_of(_parts.begin(), _parts.end(), [](auto& part) { return part.motion->isIdle(); });
}

// Parts that lie ahead of the moment go back to their start first, the latest before the earlier: where two move one
// value, the earlier part decides.
void Timeline::show(double seconds) {
    // A copy that holds the motions, as a part's callbacks may insert further parts.
    const auto parts = _parts;
    for (auto part = parts.rbegin(); part != parts.rend(); ++part)
        if (part->at > seconds && part->motion->_time > 0) part->motion->seek(0);
    for (auto& [at, motion] : parts) {
        if (at > seconds) break;
        // Asked before seeking, so that a part tells its completion on the step that finishes it
        // and not again on later ones. The timeline does this for its parts, since it is what
        // moves them.
        const bool ended = motion->isFinished();
        motion->seek(seconds - at);
        if (!ended && motion->isFinished()) motion->finished();
    }
}

}  // namespace korvadia
