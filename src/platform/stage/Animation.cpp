/*
 * Moves a set of animations forward in time and tells each when it has finished. An animation
 * belongs to one clock at a time, and `_moving` counts those that are not paused, so that `woken`
 * is called when the first one starts. Callbacks may add or remove animations during `advance`, so
 * places are then only emptied, and erased when the outermost `advance` ends.
 */
#include "stage/Animation.h"

#include <algorithm>

namespace korvadia {

void Animated::set_paused(bool paused) {
    if (_paused == paused) return;
    _paused = paused;
    if (!_clock) return;
    if (paused)
        --_clock->_moving;
    else
        _clock->run(*this);
}

void DelayedCall::advance(double seconds) { _elapsed = std::min(_elapsed + seconds, _total); }
// Many small steps may add up to slightly less than the total, hence the tolerance.
bool DelayedCall::isFinished() const { return _elapsed > _total - AnimationClock::rounding; }

AnimationClock::~AnimationClock() {
    // Others may still hold an animation after the clock is gone; it must not reach back to it.
    for (auto& animated : _all)
        if (animated) animated->_clock = nullptr;
}

void AnimationClock::run(Animated& animated) {
    if (_moving++ == 0) woken();
    if (!animated.isBrisk()) return;
    // Time that had passed before the start is taken off the next step: started 10 ms after the
    // last advance, a step of 16 ms moves it by 6 ms.
    animated._late = sinceAdvance();
    quickened();
}

bool AnimationClock::isBrisk() const {
    return std::any_of(_all.begin(), _all.end(), [](auto& one) { return one && !one->_paused && one->isBrisk(); });
}

void AnimationClock::add(Ref<Animated> animated) {
    if (!animated || contains(animated.get())) return;
    if (animated->_clock) animated->_clock->remove(animated.get());
    animated->_clock = this;
    _all.push_back(animated);
    if (!animated->_paused) run(*animated);
}

void AnimationClock::remove(const Animated* animated) {
    if (!contains(animated)) return;
    drop(*std::find_if(_all.begin(), _all.end(), [&](auto& one) { return one == animated; }));
    // Erasing during `advance` would shift the places that its loop still has to visit.
    if (!_advancing) std::erase(_all, nullptr);
}

// Empties the place first: when the animation is deleted, that may remove other animations from this clock, too.
void AnimationClock::drop(Ref<Animated>& animated) {
    const Ref<Animated> leaving = std::exchange(animated, nullptr);
    leaving->_clock = nullptr;
    if (!leaving->_paused) --_moving;
}

void AnimationClock::removeTarget(const void* target) {
    while (const Animated* found = findTarget(target)) remove(found);
}

const Animated* AnimationClock::findTarget(const void* target) const {
    // Null matches nothing, so `removeTarget(nullptr)` leaves the clock as it is.
    if (!target) return nullptr;
    const auto found =
        std::find_if(_all.begin(), _all.end(), [&](auto& one) { return one && one->target() == target; });
    return found == _all.end() ? nullptr : found->get();
}

void AnimationClock::advance(double seconds) {
    struct Advancing {
        explicit Advancing(AnimationClock& clock) : clock(clock) { ++clock._advancing; }
        ~Advancing() {
            if (--clock._advancing == 0) std::erase(clock._all, nullptr);
        }
        AnimationClock& clock;
    } advancing(*this);

    // The end is fixed beforehand: animations added meanwhile wait for the next advance.
    for (std::size_t i = 0, end = _all.size(); i < end; ++i) {
        const Ref<Animated> animated = _all[i];
        if (!animated || animated->_paused) continue;
        animated->advance(std::max(0.0, seconds - std::exchange(animated->_late, 0)));
        // Its own step may have removed it from the clock; then it does not finish here.
        if (!contains(animated.get()) || !animated->isFinished()) continue;
        // Removed before `finished()`, so that a listener can add it again.
        remove(animated.get());
        animated->finished();
    }
}

Ref<DelayedCall> AnimationClock::delay(double seconds, Callable<> call) {
    auto delayed = make<DelayedCall>(seconds, std::move(call));
    add(delayed);
    return delayed;
}

}  // namespace korvadia
